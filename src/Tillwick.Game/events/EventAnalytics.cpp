#include "Tillwick.Game/events/EventAnalytics.h"

#include "Tillwick.Game/events/EventAnalyticsService.h"
#include "Tillwick.Game/events/goals/EventGoalRunner.h"
#include "Tillwick.Game/events/rewards/EventRewardClaimService.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"

#include <algorithm>

namespace Quorvel::Tillwick {

void EventAnalytics::Initialize() {
    if (_game.IsFirstEventEntry) _reports.TrackEvent("Event_Started", _game.CurrentLocation);
    _reports.TrackEvent("Event_Opened", _game.CurrentLocation);
    FollowGoals();
    FollowShop();
}

int EventAnalytics::CountCompletedGoals() const {
    return static_cast<int>(
        std::ranges::count_if(_goals.Items, [](const auto& goal) { return goal.State->Completed.Value(); }));
}

void EventAnalytics::FollowGoals() {
    int position = 0;
    for (const auto& [_, state] : _goals.Items) {
        ++position;
        _subscriptions.Add(state->Completed.Skip(1).Subscribe([this, position](bool isCompleted) {
            if (isCompleted && !_claims.IsCompletingAllGoals)
                _reports.TrackGoalCompleted(_game.CurrentLocation, position, CountCompletedGoals(),
                                            _game.timeService.NowTicks());
        }));
    }
}

void EventAnalytics::FollowShop() {
    for (const auto& purchase : _game.CurrentLocation.Purchases)
        _subscriptions.Add(
            purchase->PurchasedAmount.Skip(1).Subscribe([this, item = purchase->ItemData](int) {
                _reports.logEvent("Event_Shop_Purchase", _game.CurrentLocation,
                                  {{"Id", item->ID},
                                   {"Type", item->Type},
                                   {"Variant", item->LocKey},
                                   {"Price", std::to_string(item->Price)}});
            }));
}

} // namespace Quorvel::Tillwick
