#pragma once

#include "Kiln/streams/Property.h"
#include "Kiln/streams/Subscription.h"

namespace Quorvel::Tillwick {

class IMainShopData;
class UIState;

// Whether upgrades can be bought that couldn't when the player last left the shop.
class NewUpgrades {
public:
    NewUpgrades(const UIState& uiState, const IMainShopData& shop);

    Kiln::Derived<bool> AreThere;

private:
    Kiln::Property<int> _minimumSeen{0};
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
