#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

class GameService;
class IAdService;
class IAPManager;
class PopupVisibilityRegistry;
class UIState;

// Says whether the screen is free: the player sees only the farm, and no menu, payment or ad.
class MenuSlot {
public:
    // The store and the ads may be null.
    MenuSlot(const GameService& game, const UIState& uiState, const PopupVisibilityRegistry& popups,
             const IAPManager* store, const IAdService* ads);

    const Kiln::ReadOnlyProperty<bool> IsMenuSlotFree;
};

} // namespace Quorvel::Tillwick
