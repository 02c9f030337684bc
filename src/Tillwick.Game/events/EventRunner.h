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

// Follows one event of the calendar: whether it is announced, open or over, how far the player has come
// there, and what can be done about it now.
class EventRunner {
    template <class T> using Value = Kiln::ReadOnlyProperty<T>;

public:
    // Makes one for each event, and keeps it as long as the farm is shown.
    class Factory;

    static void Describe(Kiln::ClassInfo& info);
    EventRunner(std::shared_ptr<const EventConfig> config, const std::shared_ptr<EventState>& farm,
                GameService& game, const UnbiasedTimeService& time);
    EventRunner(const EventRunner&) = delete;
    EventRunner& operator=(const EventRunner&) = delete;

    const std::shared_ptr<const EventConfig> Config;

    // The present, second by second, once the event is announced.
    const Kiln::Property<Kiln::DateTime> CurrentUTCTime;
    const Value<bool> ShowTease; // announced, but not open yet
    const Value<bool> CurrentlyAvailable;
    const Value<std::int64_t> TimeTillEvent; // seconds; more than anybody lives unless it is announced
    const Value<std::string> TimeTillEventText;
    const Value<std::int64_t> TimeLeftInEvent; // seconds; 0 unless it is open
    const Value<std::string> TimeLeftInEventText;
    const Value<bool> EventEnded; // not open: also before it begins

    // What the player has done there.
    const Value<bool> HasSeen;
    const Value<bool> HasParticipated;
    const Value<bool> HasCompletedAllGoals;
    const Value<bool> HasCompletedSomeGoals;
    const Value<bool> RewardsClaimed;

    // What follows from both.
    const Value<bool> CanPlayEvent;
    const Value<bool> HasRewards; // to unpack: nothing more can be won
    const Value<bool> CanClaim;
    const Value<bool> CanCollectAllRewards;
    const Value<bool> CanBuyRewards;            // of the goals that were missed
    const Value<bool> CanBuyFastForwardRewards; // of those that are still open
    const Value<bool> ShouldGoBackToMain;       // only where this event's farm is shown
    const Value<bool> ShowEvent;
    const Value<bool> NewEventAvailableAndAccessable;

    // The player's farm there; none when it was cleared away.
    std::shared_ptr<EventState> GetEventStateForEventRunner() const;

    void SetCurrentEvent(); // goes there
    // Goes to the main farm, where the rewards of that event are given.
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
