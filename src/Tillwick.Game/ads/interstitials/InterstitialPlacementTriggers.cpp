/*
 * Turns signals from the game, its menus and the player's progress into requests for an
 * interstitial. Claims are only noted in the two visit objects; a menu that closes or changes then
 * asks them whether an ad is due. ScheduleShow passes the request on later, and the coordinator
 * has the last word.
 */
#include "Tillwick.Game/ads/interstitials/InterstitialPlacementTriggers.h"

#include "Tillwick.Game/ads/IInterstitialCoordinator.h"
#include "Tillwick.Game/ads/interstitials/ActiveInterstitialCampaign.h"
#include "Tillwick.Game/ads/interstitials/rules/InterstitialSessionClock.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/progression/goals/PlayerGoals.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

void InterstitialPlacementTriggers::Initialize() {
    const auto on = [this](const auto& stream, auto handle) {
        _subscriptions.Add(stream.Subscribe(std::move(handle)));
    };
    on(_game.SceneStarted(), [this](bool) { _clock.MarkFarmInteractive(); });
    // Elsewhere only the clock is told that the farm is there, so no placement is ever requested.
    if (!_game.IsMainLocation()) return;

    on(_game.UI->CompetitiveMenuOpen, [this](bool isOpen) {
        if (isOpen) _goalsVisit.Open();
    });
    on(_goals.GoalRewardClaimed, [this](const PlayerGoals::Item&) { _goalsVisit.RecordRegularClaim(); });
    on(_goals.MegaRewardClaimed, [this](bool) { _goalsVisit.RecordMegaClaim(); });
    on(_game.UI->MenuExits, [this](const MenuExit& exit) {
        if (exit.menu == "playerGoals" && _goalsVisit.CloseIsOpportunity())
            ScheduleShow(AdPlacement::goalsReward);
    });

    // The first value the stream delivers isn't a claim, so it is dropped.
    on(_game.Player.Level.Skip(1), [this](int) {
        if (_campaign.CampaignAt(_game.timeService.NowUTC())) _careerVisit.RecordClaim();
    });
    on(_uiState.MenuIdOpen.Distinct().Pairwise(), [this](const auto& change) {
        if (_careerVisit.OnMenuChanged(change.first, change.second)) ScheduleShow(AdPlacement::careerReward);
    });
}

void InterstitialPlacementTriggers::ScheduleShow(AdPlacement placement) {
    // Held with the subscriptions, so that Dispose covers a request that is still waiting.
    _subscriptions.Add(
        Kiln::MainThread().After(0, [this, placement] { _coordinator.ShowIfAllowed(placement); }));
}

} // namespace Quorvel::Tillwick
