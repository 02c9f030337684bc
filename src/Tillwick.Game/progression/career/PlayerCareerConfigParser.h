#pragma once

#include "Tillwick.Game/farm/rewards/Reward.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// One level of the farmer's career and what it pays.
struct CareerRewardData {
    std::int32_t Level = 0; // the first row is level 1
    std::string CareerItem;
    std::vector<Reward> Rewards;
};

// The rewards for one step of the tutorial.
struct TutorialReward {
    std::int32_t Step = 0; // the first row is step 0
    std::int32_t XP = 0;
    std::vector<Reward> ExtraRewards;
};

// The player level that belongs to a tutorial step, for saves that know only the step.
struct TutorialMigrationStep {
    std::int32_t Level = 0;
    std::int32_t Step = 0;
};

// Reads the tables of the career and the tutorial. Each table is read once.
class PlayerCareerConfigParser {
public:
    static std::vector<CareerRewardData> ParseRewards(const std::string& table);
    static std::vector<TutorialReward> ParseTutorialRewards(const std::string& table);
    // Returns at least one step: an empty table is an error.
    static std::vector<TutorialMigrationStep> ParseMigrationSteps(const std::string& table);
};

} // namespace Quorvel::Tillwick
