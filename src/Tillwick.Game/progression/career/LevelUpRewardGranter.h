#pragma once

#include "Kiln/container/Lifecycle.h"

#include <cstdint>

namespace Quorvel::Tillwick {

class GameService;
class RewardService;

// Pays the rewards of each level that the player claims, and opens missing features of earlier ones. Runs on
// every farm, as levels can be claimed on all of them.
class LevelUpRewardGranter : public Kiln::IInitializable {
public:
    LevelUpRewardGranter(GameService& game, RewardService& rewards) : _game(game), _rewards(rewards) {}
    void Initialize() override;

private:
    void GiveRewards(std::int32_t level);
    // Opens the features of all levels up to this one.
    void EnsureFeatures(std::int32_t level);

    GameService& _game;
    RewardService& _rewards;
};

} // namespace Quorvel::Tillwick
