/*
 * While enabled, waits for the shop's runner to name this object's item as the one to scroll to,
 * then clears that request and starts the scroll.
 */
#include "Tillwick.Game/events/EventShopContentScrollTarget.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/events/EventShopItemData.h"
#include "Tillwick.Game/events/EventShopItemRunner.h"
#include "Tillwick.Game/events/EventShopRunner.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventShopContentScrollTarget> listed;

void EventShopContentScrollTarget::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<EventShopContentScrollTarget>(info)
        .Field("offset", &EventShopContentScrollTarget::offset)
        .Field("scrollTime", &EventShopContentScrollTarget::scrollTime)
        .Field("ForceOverTime", &EventShopContentScrollTarget::ForceOverTime);
}

void EventShopContentScrollTarget::Init(const EventShopItemData& item, const EventShopRunner& shop) {
    _item = &item;
    _shop = &shop;
}

void EventShopContentScrollTarget::OnEnabled() {
    // Compares addresses, not ids: the injected item must be the very object that the runner's
    // ItemData refers to. Null, which the reset below sends, matches nothing.
    const auto isMine = [this](const EventShopItemRunner* wanted) {
        return wanted && &wanted->ItemData == _item;
    };
    _requests = _shop->ItemRunnerToScrollTo.Filter(isMine).DelayFrames(2).Subscribe([this](const auto*) {
        // Without this reset, the next OnEnabled would find the old request and scroll again.
        _shop->ItemRunnerToScrollTo.Set(nullptr);
        _scrolling = ScrollListTo(Object(), {offset, scrollTime, ForceOverTime});
    });
}

void EventShopContentScrollTarget::OnDisabled() {
    // Also drops a request still waiting out its two frames. It stays set in the shop's runner, so
    // the next OnEnabled takes it up.
    _requests = {};
    _scrolling = {};
}

} // namespace Quorvel::Tillwick
