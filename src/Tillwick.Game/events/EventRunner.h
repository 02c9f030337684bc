#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Game/config/CachingFactory.h"

#include <cstdint>
#include <memory>
#include <string>

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class EventConfig;
class EventGoalItemsFactory;
class EventState;
class EventStateFactory;
class GameService;
class UnbiasedTimeService;

// The state of one event: whether it is announced, open or over, how far the player has come, and what the
// player can do now.
class EventRunner {
    template <class T> using Value = Kiln::ReadOnlyProperty<T>;

public:
    // Creates one runner for each event, and keeps it as long as the farm is shown.
    class Factory;

    static void Describe(Kiln::ClassInfo& info);
    EventRunner(std::shared_ptr<const EventConfig> config, const std::shared_ptr<EventState>& farm,
                GameService& game, const UnbiasedTimeService& time);
    EventRunner(const EventRunner&) = delete;
    EventRunner& operator=(const EventRunner&) = delete;

    const std::shared_ptr<const EventConfig> Config;

    // The present time, updated every second once the event is announced.
    Kiln::Property<Kiln::DateTime> CurrentUTCTime;
    const Value<bool> ShowTease; // announced, but not open yet
    const Value<bool> CurrentlyAvailable;
    const Value<std::int64_t> TimeTillEvent; // in seconds; a huge number unless ShowTease
    const Value<std::string> TimeTillEventText;
    const Value<std::int64_t> TimeLeftInEvent; // in seconds; 0 unless the event is open
    const Value<std::string> TimeLeftInEventText;
    const Value<bool> EventEnded; // not open, so also true before it begins

    // The player's progress at the event
    const Value<bool> HasSeen;
    const Value<bool> HasParticipated;
    const Value<bool> HasCompletedAllGoals;
    const Value<bool> HasCompletedSomeGoals;
    const Value<bool> RewardsClaimed;

    // States that follow from time and progress
    const Value<bool> CanPlayEvent;
    const Value<bool> HasRewards; // some goals are completed, and no more can be
    const Value<bool> CanClaim;
    const Value<bool> CanCollectAllRewards;
    const Value<bool> CanBuyRewards;            // rewards of missed goals, after the event
    const Value<bool> CanBuyFastForwardRewards; // rewards of open goals, during the event
    const Value<bool> ShouldGoBackToMain;       // always false on other farms
    const Value<bool> ShowEvent;
    const Value<bool> NewEventAvailableAndAccessable;

    // Returns the player's farm for the event, or null if it was removed.
    std::shared_ptr<EventState> GetEventStateForEventRunner() const;

    void SetCurrentEvent(); // goes to the event's farm
    // Goes to the main farm, where the player claims that event's rewards.
    void CollectRewardsFromDifferentEvent(const std::string& eventId);
    void MarkEventSeen();
    void MarkEventParticipated();

private:
    void FollowTime(const UnbiasedTimeService& time);
    Kiln::DateTime NowBy(const UnbiasedTimeService& time) const;

    const std::shared_ptr<EventState> _farm;
    GameService& _game;
    Kiln::Subscriptions _subscriptions;
};

class EventRunner::Factory
    : public CachingIFactory<std::shared_ptr<const EventConfig>, std::shared_ptr<EventRunner>> {
public:
    Factory(GameService& game, const UnbiasedTimeService& time, EventStateFactory& farms,
            EventGoalItemsFactory& goals)
        : _game(game), _time(time), _farms(farms), _goals(goals) {}

protected:
    std::shared_ptr<EventRunner> CreateNew(const std::shared_ptr<const EventConfig>& config) override;

private:
    GameService& _game;
    const UnbiasedTimeService& _time;
    EventStateFactory& _farms;
    EventGoalItemsFactory& _goals;
};

} // namespace Quorvel::Tillwick
