#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/ui/menus/Menu.h"

namespace Quorvel::Tillwick {

class GameService;
class TutorialPlayerGoals;
class UIState;

// Whether the screen is clear for the tutorial: it waits behind menus, and while the sun shines.
class TutorialMenuGate {
public:
    TutorialMenuGate(const TutorialPlayerGoals& goals, const GameService& game, const UIState& uiState);

    const Kiln::ReadOnlyProperty<bool> IsClear;

    static bool IsClearFor(std::int32_t visualStep, bool isPlanting, MenuId openMenu, bool isSunny);
    // The panels over the beds are a menu too, but these steps are about them.
    static bool IsPlantingModeStep(std::int32_t visualStep);
};

} // namespace Quorvel::Tillwick
