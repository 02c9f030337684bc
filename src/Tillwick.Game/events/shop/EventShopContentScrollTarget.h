#pragma once

#include "Tillwick.Game/ui/ScrollTarget.h"

namespace Quorvel::Tillwick {

class EventShopRunner;
struct EventShopItemData;

// Brings the page of an event's shop to this thing.
class EventShopContentScrollTarget : public ScrollTarget {
public:
    void Init(const EventShopItemData& item, const EventShopRunner& shop);
    static constexpr auto Injection = &EventShopContentScrollTarget::Init;

private:
    Kiln::Stream<bool> Requests() const override;
    void ForgetRequest() const override;

    const EventShopItemData* _item = nullptr;
    const EventShopRunner* _shop = nullptr;
};

} // namespace Quorvel::Tillwick
