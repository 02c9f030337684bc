/*
 * Fills the goal panel and feeds it from the player's data. OnCreated builds the reward marks
 * once, then puts a row into a slot's node for each current or added goal, and sends particles
 * flying when a reward is claimed. Both the rows and the particles find their place through
 * NodeOf, so _goalNodes must hold a node for the slot of each goal.
 */
#include "Tillwick.Game/progression/goals/GoalUIManager.h"

#include "Kiln/base/Random.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/progression/goals/MegaRewardStepManager.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/parts/DurationTexts.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<GoalUIManager> listed;

void GoalUIManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<GoalUIManager>(info)
        .Field("GoalPrefab", &GoalUIManager::_goalPrefab)
        .Field("GoalNodes", &GoalUIManager::_goalNodes)
        .Field("MegaRewardStepCompletePrefab", &GoalUIManager::_megaRewardStepCompletePrefab)
        .Field("MegaRewardStepsContentNode", &GoalUIManager::_megaRewardStepsContentNode)
        .Field("XPSlerps", &GoalUIManager::_xpSlerps)
        .Field("GemSlerps", &GoalUIManager::_gemSlerps)
        .Member("ShowsIntroduction", &GoalUIManager::ShowsIntroduction)
        .Member("MegaProgress", &GoalUIManager::MegaProgress)
        .Member("RainbowCooldown", &GoalUIManager::RainbowCooldown)
        .Operation("MarkFTUESeen", &GoalUIManager::MarkFTUESeen);
}

void GoalUIManager::OnCreated() {
    MakeMegaRewardSteps();
    Add(RXExt::OnCurrentAndAdded(_goals->CurrentGoals).Subscribe([this](const PlayerGoals::Item& goal) {
        InstantiateGoalMenuItem(goal);
    }));
    Add(_goals->GoalRewardClaimed.Subscribe(
        [this](const PlayerGoals::Item& goal) { SlerpRewardParticles(*goal); }));
}

Kiln::Stream<bool> GoalUIManager::ShowsIntroduction() const {
    return _game->Player.PlayerGoalMenuState.Map(
        [](const std::string& state) { return state != "dailyGoals"; });
}

Kiln::Stream<float> GoalUIManager::MegaProgress() const {
    // Both sides are cast because integer division would stay at 0 until the last step; 3 of 9
    // gives about 0.33.
    return _game->Player.MegaPlayerGoalStep.Map([](std::int32_t step) {
        return static_cast<float>(step) / static_cast<float>(PlayerGoals::megagoalStepsForReward);
    });
}

Kiln::Stream<std::string> GoalUIManager::RainbowCooldown() const {
    return _game->Player.RainbowTimer.Map(formatSeconds).Distinct();
}

// ShowsIntroduction turns false on this value, and GoalNews marks goals as seen only in this
// state.
void GoalUIManager::MarkFTUESeen() { _game->Player.PlayerGoalMenuState.SetAndNotify("dailyGoals"); }

void GoalUIManager::MakeMegaRewardSteps() {
    // Counts from 1 because a mark shows when claimed >= step; a mark for 0 would be lit from the
    // start.
    for (std::int32_t step = 1; step <= PlayerGoals::megagoalStepsForReward; ++step)
        _instantiator->Instantiate(_megaRewardStepCompletePrefab, *_megaRewardStepsContentNode)
            .Get<MegaRewardStepManager>()
            ->Setup(step);
}

void GoalUIManager::InstantiateGoalMenuItem(const PlayerGoals::Item& goal) {
    auto& node = NodeOf(*goal);
    RXExt::DestroyAndNotifyChildren(node); // removes the previous goal
    _instantiator->InstantiateWithObjectContext(_goalPrefab, goal, &node);
}

Kiln::SceneObject& GoalUIManager::NodeOf(const PlayerGoalItem& goal) const {
    // Slots count from 1, so slot 3 is index 2; at() throws for a slot without a node.
    return *_goalNodes.at(static_cast<std::size_t>(goal.Data->Slot - 1));
}

// Harder goals pay more, so more particles fly.
void GoalUIManager::SlerpRewardParticles(const PlayerGoalItem& goal) {
    auto& random = Kiln::Random::Shared();
    // Starts from the node, which stays when the row under it is replaced.
    const auto from = NodeOf(goal).transform.Position();
    // A draw of 7 sends 7 particles for slot 1 and 21 for slot 3.
    _xpSlerps->SlerpFromHud(from, random.Next(5, 15) * goal.Data->Slot);
    _gemSlerps->SlerpFromHud(from, random.Next(5, 10) * goal.Data->Slot);
}

} // namespace Quorvel::Tillwick
