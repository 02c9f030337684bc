#include "Tillwick.Game/ui/menus/MenuPage.h"

#include "Kiln/motion/Animator.h"
#include "Kiln/objects/Class.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<MenuPage> listed;

void MenuPage::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<MenuPage>(info).Field("CoversCounters", &MenuPage::CoversCounters);
}

void MenuPage::OnEnabled() {
    _uiState->OpenPages.Set(_uiState->OpenPages.Value() + 1);
    const auto* opener = Object().Parent();
    const auto* pages = opener ? opener->Parent() : nullptr;
    if (!pages) return;
    // Doesn't slide in if another page is visible: the previous one, or its picture while it leaves.
    const auto isShown = [](const auto& page) { return page->IsSetActive(); };
    if (std::ranges::count_if(pages->Children(), isShown) > 1) Get<Kiln::Animator>()->Play("Stand");
}

void MenuPage::OnDisabled() { _uiState->OpenPages.Set(_uiState->OpenPages.Value() - 1); }

} // namespace Quorvel::Tillwick
