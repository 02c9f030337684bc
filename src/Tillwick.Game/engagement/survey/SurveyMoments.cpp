#include "Tillwick.Game/engagement/survey/SurveyMoments.h"

#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"
#include "Tillwick.Game/progression/calendar/DailyLoginService.h"
#include "Tillwick.Game/progression/goals/PlayerGoals.h"
#include "Tillwick.Game/ui/UIState.h"

#include <utility>

namespace Quorvel::Tillwick {

void SurveyMoments::Initialize() {
    const auto on = [this](const auto& stream, auto handle) {
        _subscriptions.Add(stream.Subscribe(std::move(handle)));
    };
    on(_uiState.MenuIdOpen.Distinct().Pairwise(),
       [this](const auto& change) { OnMenuChanged(change.first, change.second); });
    on(_calendar.DailyClaimed, [this](const auto&) { _hasClaimed = true; });
    on(_goals.GoalRewardClaimed, [this](const auto&) { _hasClaimed = true; });
    on(_game.SceneStarted(), [this](bool) { OnSceneStarted(); });
    if (_game.IsMainLocation() && _game.arguments.IsPrestigeReload)
        on(_game.HarvestManager->HarvestResultsFinished(),
           [this](bool) { Moments.Publish(SurveyMoment::HarvestFinished); });
}

void SurveyMoments::OnMenuChanged(MenuId previous, MenuId current) {
    const bool hasClaimed = std::exchange(_hasClaimed, false);
    if (hasClaimed && previous == MenuId::dailyLoginMenu) Moments.Publish(SurveyMoment::DailyRewardCollected);
    if (hasClaimed && previous == MenuId::playerGoals) Moments.Publish(SurveyMoment::GoalClaimed);
    if (current != MenuId::None) return;
    switch (previous) {
    case MenuId::MapFullScreen:
        return Moments.Publish(SurveyMoment::MapClosed);
    case MenuId::FarmImprovementsFullscreen:
        return Moments.Publish(SurveyMoment::ShopClosed);
    case MenuId::PlayerStats:
    case MenuId::FarmerCareerScreen:
    case MenuId::FarmMastery:
        return Moments.Publish(SurveyMoment::ProgressScreenClosed);
    default:
        return;
    }
}

void SurveyMoments::OnSceneStarted() const {
    const auto& from = _game.arguments.PreviousEventID;
    const bool isFromEvent = from && !from->empty() && *from != MainArguments::DEFAULT_ID;
    if (_game.IsMainLocation() && isFromEvent) Moments.Publish(SurveyMoment::ArrivedFromEventFarm);
}

} // namespace Quorvel::Tillwick
