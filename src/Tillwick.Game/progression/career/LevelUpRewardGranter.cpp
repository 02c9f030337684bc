/*
 * Watches the player's level for the whole life of the farm and turns its rises into rewards. One
 * subscription pays the level just reached, the other opens features after larger jumps.
 */
#include "Tillwick.Game/progression/career/LevelUpRewardGranter.h"

#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/progression/career/PlayerCareerConfigParser.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <ranges>

namespace Quorvel::Tillwick {

void LevelUpRewardGranter::Initialize() {
    const auto& level = _game.Player.Level;
    // Starts from 0, so that the features of a loaded level are checked too.
    _game.Farm->Add(level.StartWith(0).Pairwise().Subscribe([this](const auto& levels) {
        // A step from 5 to 6 is left to the payment below, while loading at level 6 counts as a
        // jump from 0 and checks levels 1 to 6.
        if (levels.first + 1 < levels.second) EnsureFeatures(levels.second);
    }));
    _game.Farm->Add(level.Pairwise().Subscribe([this](const auto& levels) {
        // Without a start value, a loaded level has no predecessor and isn't paid again.
        if (levels.first < levels.second) GiveRewards(levels.second);
    }));
}

void LevelUpRewardGranter::GiveRewards(std::int32_t level) {
    const auto& rows = _game.CareerRewardDatas;
    // The player's level may exceed the career table; such levels pay nothing here.
    if (level > static_cast<std::int32_t>(rows.size())) return;
    for (const auto& reward : rows.at(static_cast<std::size_t>(level - 1)).Rewards)
        _rewards.GiveReward(reward, IncomeType::Gameplay);
}

void LevelUpRewardGranter::EnsureFeatures(std::int32_t level) {
    for (const auto& row : _game.CareerRewardDatas | std::views::take(level))
        _rewards.EnsureFeatures(row.Rewards);
}

} // namespace Quorvel::Tillwick
