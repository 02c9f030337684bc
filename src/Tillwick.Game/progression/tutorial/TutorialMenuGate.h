#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/ui/menus/Menu.h"

namespace Quorvel::Tillwick {

class GameService;
class TutorialPlayerGoals;
class UIState;

// Whether the tutorial can be shown: it waits while a menu is open or the sun shines.
class TutorialMenuGate {
public:
    TutorialMenuGate(const TutorialPlayerGoals& goals, const GameService& game, const UIState& uiState);

    const Kiln::ReadOnlyProperty<bool> IsClear;

    static bool IsClearFor(std::int32_t visualStep, bool isPlanting, MenuId openMenu, bool isSunny);
    // Whether the step is part of planting. During such a step, the planting panels don't hide the tutorial,
    // although they are a menu.
    static bool IsPlantingModeStep(std::int32_t visualStep);
};

} // namespace Quorvel::Tillwick
