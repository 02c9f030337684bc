#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

class GameService;
class IAdService;
class IAPManager;
class PopupVisibilityRegistry;
class UIState;

// Whether the screen is free: the player looks at nothing but the farm, neither at a menu nor at a payment or
// an ad.
class MenuSlot {
public:
    // The farm can do without a store and without ads.
    MenuSlot(const GameService& game, const UIState& uiState, const PopupVisibilityRegistry& popups,
             const IAPManager* store, const IAdService* ads);

    const Kiln::ReadOnlyProperty<bool> IsMenuSlotFree;
};

} // namespace Quorvel::Tillwick
