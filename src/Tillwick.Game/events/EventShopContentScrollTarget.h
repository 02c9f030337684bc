#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/ui/ScrollListTo.h"

namespace Quorvel::Tillwick {

class EventShopRunner;
struct EventShopItemData;

// Brings the shop's page to this thing when somebody asks for it.
class EventShopContentScrollTarget : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const EventShopItemData& item, const EventShopRunner& shop);
    static constexpr auto Injection = &EventShopContentScrollTarget::Init;
    // What was asked for before the page opened is still there then.
    void OnEnabled() override;
    void OnDisabled() override;

    float offset = 0; // these three as in ListMovement
    float scrollTime = 1;
    Kiln::Curve ForceOverTime;

private:
    const EventShopItemData* _item = nullptr;
    const EventShopRunner* _shop = nullptr;
    Kiln::Subscription _requests;
    Kiln::Subscription _scrolling;
};

} // namespace Quorvel::Tillwick
