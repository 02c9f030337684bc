/*
 * Scrolls the shop's list to this object when ScrollToContent in the shared MainShopData names its
 * section. The request is a value that stays set until the matching target takes it. Init must run
 * before the component is enabled.
 */
#include "Tillwick.Game/shop/MainShopScrollTarget.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/shop/MainShopData.h"
#include "Tillwick.Game/ui/ScrollListTo.h"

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
                    .Subscribe([this](const auto*) {
                        // Clears the request as it is taken, so that enabling this component again
                        // doesn't repeat the scroll. The null sent by this is stopped by the
                        // filter above.
                        _shop->ScrollToContent.Set(nullptr);
                        _scrolling = ScrollListTo(Object(), {offset, scrollTime, ForceOverTime});
                    });
}

// Drops a request that is still within its two frames of delay, and lets go of the scroll that was
// started.
void MainShopScrollTarget::OnDisabled() {
    _requests = {};
    _scrolling = {};
}

} // namespace Quorvel::Tillwick
