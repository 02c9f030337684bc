/*
 * Derives experience and level from the saved tutorial step with the help of three config tables.
 * Each method catches the errors of reading its table, logs them and falls back to a harmless
 * result, so no such error reaches the caller. The step serves as an index or count in the reward
 * table, but is looked up by value in the migration table.
 */
#include "Tillwick.Game/save/TutorialMigration.h"

#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/progression/career/PlayerCareerConfigParser.h"
#include "Tillwick.Game/progression/career/PlayerXpLevel.h"
#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>
#include <numeric>

namespace Quorvel::Tillwick {

float TutorialMigration::ExitPlantingModeXp() {
    try {
        const auto rewards = PlayerCareerConfigParser::ParseTutorialRewards("tutorial_goal_rewards");
        // The step's enum value is the row's index. If the table is too short, at() throws, and
        // the player gets 0 as for an unreadable table.
        return static_cast<float>(rewards.at(static_cast<std::size_t>(TutorialStep::exit_planting_mode)).XP);
    } catch (const std::exception& error) {
        Debug::LogError(std::string("[Tutorial] Failed to read exit planting mode XP, granting 0: ") +
                        error.what());
        return 0;
    }
}

std::int32_t TutorialMigration::LevelForStep(const PlayerData& player) {
    const auto step = player.PlayerGoalStep.Value();
    if (step < 1) return 1;
    try {
        const auto rows = PlayerCareerConfigParser::ParseMigrationSteps("tutorial_migration");
        if (step >= static_cast<std::int32_t>(TutorialStep::completed)) {
            const auto levels = PlayerData::GetXpLevel(player, PlayerXpLevel::parseLevels());
            // A finished tutorial gives at least the last row's level. If that is 10, a GetXpLevel
            // result of 15 gives 14, and a result of 8 gives 10.
            return std::max(rows.back().Level, levels - 1);
        }
        const auto row = std::ranges::find(rows, step, &TutorialMigrationStep::Step);
        if (row != rows.end()) return row->Level;
        Debug::LogError("[Tutorial] No level belongs to step " + std::to_string(step) + ", taking 1");
    } catch (const std::exception& error) {
        Debug::LogError(std::string("[Tutorial] Failed to read the level of a step, taking 1: ") +
                        error.what());
    }
    return 1;
}

void TutorialMigration::RebuildExperience(PlayerData& player) {
    const auto step = player.PlayerGoalStep.Value();
    if (step < 1) return;
    std::vector<TutorialReward> rewards;
    try {
        rewards = PlayerCareerConfigParser::ParseTutorialRewards("tutorial_goal_rewards");
    } catch (const std::exception& error) {
        Debug::LogError(std::string("[Tutorial] Failed to read the rewards, keeping the experience: ") +
                        error.what());
        return;
    }
    // Step 3 pays the first three rewards. A step beyond the table's end pays all rows instead of
    // reading past them.
    const auto count = std::min(static_cast<std::size_t>(step), rewards.size());
    const auto sum = static_cast<float>(
        std::accumulate(rewards.begin(), rewards.begin() + static_cast<std::ptrdiff_t>(count), 0,
                        [](int total, const TutorialReward& reward) { return total + reward.XP; }));
    const bool isCompleted = step >= static_cast<std::int32_t>(TutorialStep::completed);
    // After the tutorial, experience may have grown beyond the rewards, so the higher value stays:
    // with a sum of 500, a saved 800 is kept. During the tutorial the sum replaces it.
    player.Experience.Set(isCompleted ? std::max(sum, player.Experience.Value()) : sum);
}

} // namespace Quorvel::Tillwick
