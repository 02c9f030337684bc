#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Subscription.h"

namespace Quorvel::Tillwick {

class EventAnalyticsService;
class EventGoalRunner;
class EventRewardClaimService;
class GameService;

// Reports what happens on the shown event's farm.
class EventAnalytics : public Kiln::IInitializable {
public:
    EventAnalytics(const GameService& game, const EventGoalRunner& goals,
                   const EventRewardClaimService& claims, const EventAnalyticsService& reports)
        : _game(game), _goals(goals), _claims(claims), _reports(reports) {}
    void Initialize() override;

    int CountCompletedGoals() const;

private:
    void FollowGoals();
    void FollowShop();

    const GameService& _game;
    const EventGoalRunner& _goals;
    const EventRewardClaimService& _claims;
    const EventAnalyticsService& _reports;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
