#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

class GameService;
class PopupVisibilityRegistry;
class UIState;

// Whether the screen is free for a popup that opens by itself: the player looks at nothing but the farm.
class MenuSlot {
public:
    MenuSlot(const GameService& game, const UIState& uiState, const PopupVisibilityRegistry& popups);

    const Kiln::ReadOnlyProperty<bool> IsMenuSlotFree;
};

} // namespace Quorvel::Tillwick
