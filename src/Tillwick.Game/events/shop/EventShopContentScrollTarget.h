#pragma once

#include "Tillwick.Game/ui/parts/ScrollTarget.h"

namespace Quorvel::Tillwick {

class EventShopRunner;
struct EventShopItemData;

// Scrolls the page of an event's shop to this item on request.
class EventShopContentScrollTarget : public ScrollTarget {
private:
    Kiln::Stream<bool> Requests() const override;
    void ForgetRequest() override;

    Kiln::Need<const EventShopItemData> _item{*this};
    Kiln::Need<EventShopRunner> _shop{*this};
};

} // namespace Quorvel::Tillwick
