#pragma once

#include "Tillwick.Game/progression/goals/PlayerGoalData.h"
#include "Tillwick.Game/progression/goals/PlayerGoalState.h"

#include <memory>

namespace Quorvel::Tillwick {

// One of the player's daily goals: what it asks for, and how far the player has come.
struct PlayerGoalItem {
    std::shared_ptr<const PlayerGoalData> Data;
    std::shared_ptr<PlayerGoalState> State; // the saved one, not a copy
};

} // namespace Quorvel::Tillwick
