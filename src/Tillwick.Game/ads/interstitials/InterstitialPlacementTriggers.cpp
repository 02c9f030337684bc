#include "Tillwick.Game/ads/interstitials/InterstitialPlacementTriggers.h"

#include "Tillwick.Game/ads/IInterstitialCoordinator.h"
#include "Tillwick.Game/ads/interstitials/InterstitialSessionClock.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/progression/goals/PlayerGoals.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

// The career, and what opens over it.
static bool IsCareer(MenuId menu) {
    return menu == MenuId::FarmerCareerScreen || menu == MenuId::FarmerCareerRewardPopup ||
           menu == MenuId::FarmMastery || menu == MenuId::FarmerCareerTutorialPopup;
}

void InterstitialPlacementTriggers::Initialize() {
    const auto on = [this](const auto& stream, auto handle) {
        _subscriptions.Add(stream.Subscribe(std::move(handle)));
    };
    on(_game.SceneStarted(), [this](bool) { _clock.MarkFarmInteractive(); });
    if (!_game.IsMainLocation()) return;

    on(_goals.GoalRewardClaimed, [this](const PlayerGoals::Item&) { _hasClaimedGoal = true; });
    on(_goals.MegaRewardClaimed, [this](bool) { _hasClaimedMegaReward = true; });
    on(_game.UI->MenuExits, [this](const MenuExit& exit) {
        if (exit.menu == "playerGoals") OnGoalsClosed();
    });

    on(_game.Player.Level.Skip(1), [this](int) { _hasClaimedLevel = true; });
    on(_uiState.MenuIdOpen.Distinct().Pairwise(
           [](MenuId previous, MenuId current) { return std::pair(previous, current); }),
       [this](const auto& change) { OnMenuChanged(change.first, change.second); });
}

void InterstitialPlacementTriggers::OnGoalsClosed() {
    const bool isAnOccasion = _hasClaimedGoal && !_hasClaimedMegaReward;
    _hasClaimedGoal = _hasClaimedMegaReward = false;
    if (isAnOccasion) AskFor(AdPlacement::goalsReward);
}

void InterstitialPlacementTriggers::OnMenuChanged(MenuId previous, MenuId current) {
    if (IsCareer(previous) && IsCareer(current)) return;
    const bool isClosed = previous == MenuId::FarmerCareerScreen && current == MenuId::None;
    if (std::exchange(_hasClaimedLevel, false) && isClosed) AskFor(AdPlacement::careerReward);
}

void InterstitialPlacementTriggers::AskFor(AdPlacement placement) {
    _subscriptions.Add(
        Kiln::MainThread().After(0, [this, placement] { _coordinator.ShowIfAllowed(placement); }));
}

} // namespace Quorvel::Tillwick
