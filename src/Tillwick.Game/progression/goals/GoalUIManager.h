#pragma once

#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Core/ui/SlerpManager.h"
#include "Tillwick.Game/progression/goals/PlayerGoals.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// The panel of the daily goals.
class GoalUIManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    Kiln::Stream<bool> ShowsIntroduction() const;
    Kiln::Stream<float> MegaProgress() const; // share of the nine claims for a rainbow
    Kiln::Stream<std::string> RainbowCooldown() const;

    // Ends the introduction, and brings the first goals.
    void MarkFTUESeen();

private:
    void MakeMegaRewardSteps();
    void InstantiateGoalMenuItem(const PlayerGoals::Item& goal);
    void SlerpRewardParticles(const PlayerGoalItem& goal);
    Kiln::SceneObject& NodeOf(const PlayerGoalItem& goal) const;

    Kiln::Need<GameService> _game{*this};
    Kiln::Need<const PlayerGoals> _goals{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};

    ObjectTemplate _goalPrefab;
    std::vector<Kiln::Ref<Kiln::SceneObject>> _goalNodes; // parents of the rows, by slot
    ObjectTemplate _megaRewardStepCompletePrefab;
    Kiln::Ref<Kiln::SceneObject> _megaRewardStepsContentNode;
    Kiln::Ref<SlerpManager> _xpSlerps;
    Kiln::Ref<SlerpManager> _gemSlerps;
};

} // namespace Quorvel::Tillwick
