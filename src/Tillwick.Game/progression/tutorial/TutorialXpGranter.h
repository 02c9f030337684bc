#pragma once

#include "Kiln/container/Lifecycle.h"

#include <cstdint>

namespace Quorvel::Tillwick {

class GameService;
class RewardService;
class TutorialPlayerGoals;

// Pays the goals of the tutorial: experience and gifts when one is reached, new features when the next one is
// shown. Adds experience and features missed on earlier visits.
class TutorialXpGranter : public Kiln::IInitializable {
public:
    TutorialXpGranter(GameService& game, RewardService& rewards, const TutorialPlayerGoals& goals)
        : _game(game), _rewards(rewards), _goals(goals) {}
    void Initialize() override;

private:
    void GiveImmediateRewards(std::int32_t step);
    void GiveGifts(std::int32_t row);
    // Adds missing experience, up to what this many steps pay.
    void EnsureXp(std::int32_t steps);
    // Opens the features of all steps before the shown one.
    void GiveNextStepRewards(std::int32_t shownStep);

    GameService& _game;
    RewardService& _rewards;
    const TutorialPlayerGoals& _goals;
};

} // namespace Quorvel::Tillwick
