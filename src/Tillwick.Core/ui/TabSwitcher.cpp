/*
 * Switches tabs by hiding all those listed and then showing the given one.
 */
#include "Tillwick.Core/ui/TabSwitcher.h"

#include "Kiln/objects/Class.h"

namespace Quorvel {

static const Kiln::Listed<TabSwitcher> listed;

void TabSwitcher::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<TabSwitcher>(info)
        .Field("Tabs", &TabSwitcher::Tabs)
        .Operation("ActivateTab", &TabSwitcher::ActivateTab);
}

void TabSwitcher::ActivateTab(const Kiln::Ref<Kiln::SceneObject>& tab) {
    for (const auto& each : Tabs)
        each->SetActive(false);
    // Must follow the loop, which hides the chosen tab too if it is in the list. A tab that was
    // already open goes off and on again.
    tab->SetActive(true);
}

} // namespace Quorvel
