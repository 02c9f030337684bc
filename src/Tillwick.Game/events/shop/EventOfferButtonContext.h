#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class EventShopItemRunner;
class EventShopRunner;
class UIState;

// The button of an event's offer, which leads to it in the event's shop.
class EventOfferButtonContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const EventShopItemRunner& offer, const EventShopRunner& shop, const UIState& uiState);
    static constexpr auto Injection = &EventOfferButtonContext::Init;

    // Does nothing when it is over in this moment.
    void ShowOffer();

private:
    const EventShopItemRunner* _offer = nullptr;
    const EventShopRunner* _shop = nullptr;
    const UIState* _uiState = nullptr;
};

} // namespace Quorvel::Tillwick
