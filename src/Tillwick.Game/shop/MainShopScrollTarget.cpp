#include "Tillwick.Game/shop/MainShopScrollTarget.h"

#include "Kiln/canvas/Layout.h"
#include "Kiln/controls/ScrollView.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/shop/MainShopData.h"
#include "Tillwick.Game/shop/MainShopSection.h"

#include <algorithm>
#include <cmath>

namespace Quorvel::Tillwick {

static const Kiln::Listed<MainShopScrollTarget> listed;

void MainShopScrollTarget::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<MainShopScrollTarget>(info)
        .Field("offset", &MainShopScrollTarget::offset)
        .Field("scrollTime", &MainShopScrollTarget::scrollTime)
        .Field("ForceOverTime", &MainShopScrollTarget::ForceOverTime);
}

void MainShopScrollTarget::Init(const MainShopContentData& section, const MainShopData& shop) {
    _section = &section;
    _shop = &shop;
}

void MainShopScrollTarget::OnEnabled() {
    _requests = _shop->ScrollToContent
                    .Filter([this](const MainShopContentData* wanted) { return wanted == _section; })
                    .DelayFrames(2)
                    .Subscribe([this](const auto*) { _scrolling = ScrollToMe(); });
}

void MainShopScrollTarget::OnDisabled() {
    _requests = {};
    _scrolling = {};
}

Kiln::Routine MainShopScrollTarget::ScrollToMe() {
    _shop->ScrollToContent.Set(nullptr);
    auto* view = Object().GetInParents<Kiln::ScrollView>();
    if (!view) co_return;
    view->Stop();
    const auto& clock = Kiln::Engine::Current().clock;
    const double start = clock.Time();
    const auto& content = view->Content->transform;
    while (true) {
        Kiln::RefreshLayout(); // sections above may have changed
        const float room = content.Size().y - view->Object().transform.Size().y;
        if (room <= 0) co_return;
        // The last sections can't come up to the edge.
        const float below = view->Position().y * room;
        const float left = std::clamp(Get<MainShopSection>()->PlaceInView() - offset, below - room, below);
        if (std::abs(left) <= 1) co_return;
        const float force = ForceOverTime.At(static_cast<float>(clock.Time() - start) / scrollTime);
        view->SetPosition({0, (below - std::clamp(force, 0.0F, 1.0F) * left) / room});
        const auto place = content.LocalPosition();
        co_await Kiln::Frames(1);
        if (content.LocalPosition() != place) co_return; // the finger knows better
    }
}

} // namespace Quorvel::Tillwick
