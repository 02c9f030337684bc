#pragma once

#include "Tillwick.Game/farm/rewards/Reward.h"
#include "Tillwick.Game/progression/goals/PlayerGoal.h"

#include <string>

namespace Quorvel::Tillwick {

// One row of the daily goals.
struct PlayerGoalData {
    std::string id;
    std::shared_ptr<const PlayerGoal> Goal;
    std::int32_t Slot = 0; // 1 to 3
    std::string DescLocKey;
    std::int32_t Weight = 0;     // relative chance to be drawn; a goal with 0 is kept by players who have it
    std::int32_t IntroLevel = 0; // lowest player level at which it is drawn
    std::string ImagePrefabName;
    // The rewards, which PlayerGoals sets by slot.
    Reward ExpReward;
    Reward GemReward;
};

enum class LocationGoalType { NORMAL, MAIN };

// One row of a location's own goals.
struct LocationGoalData {
    std::string id;
    std::string Name;
    std::shared_ptr<const PlayerGoal> Goal;
    Tillwick::Reward Reward;
    LocationGoalType Type = LocationGoalType::NORMAL;
};

} // namespace Quorvel::Tillwick
