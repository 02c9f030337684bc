#pragma once

#include "Kiln/container/Lifecycle.h"

#include <cstdint>

namespace Quorvel::Tillwick {

class GameService;
class RewardService;
class TutorialPlayerGoals;

// Pays the goals of the tutorial: experience and gifts when one is done, new features when the next one is
// shown. What an earlier visit has missed is made good.
class TutorialXpGranter : public Kiln::IInitializable {
public:
    TutorialXpGranter(GameService& game, RewardService& rewards, const TutorialPlayerGoals& goals)
        : _game(game), _rewards(rewards), _goals(goals) {}
    void Initialize() override;

private:
    void GiveImmediateRewards(std::int32_t step);
    void GiveGifts(std::int32_t row);
    // Makes sure of the experience that so many steps pay.
    void EnsureXp(std::int32_t steps);
    // Opens what the steps before the shown one open.
    void GiveNextStepRewards(std::int32_t shownStep);

    GameService& _game;
    RewardService& _rewards;
    const TutorialPlayerGoals& _goals;
};

} // namespace Quorvel::Tillwick
