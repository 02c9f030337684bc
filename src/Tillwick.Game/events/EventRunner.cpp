/*
 * Derives the state of an event from two sources: the current time and the player's farm for it.
 * FollowTime feeds CurrentUTCTime, from which the announced and open periods and the countdowns
 * follow; the farm gives the completed goals and the flags for seen, joined and claimed. The
 * constructor links them into combined states, which then update by themselves. The factory first
 * creates the farm, then its goals, then the runner, as the runner reads the list of goals only
 * once.
 */
#include "Tillwick.Game/events/EventRunner.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/data/TextUtils.h"
#include "Tillwick.Game/clock/UnbiasedTimeService.h"
#include "Tillwick.Game/events/goals/EventGoalItemsFactory.h"
#include "Tillwick.Game/farm/EventStateFactory.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventRunner> listed;

namespace {

using Kiln::DateTime;
using Kiln::Stream;
using RXExt::Not;

// The start belongs to the period and the end does not. ShowTease ends and CurrentlyAvailable
// begins at the same StartDate, so the two are never true for the same time.
Kiln::ReadOnlyProperty<bool> IsBetween(const Stream<DateTime>& time, DateTime start, DateTime end) {
    return time.Map([=](DateTime now) { return start <= now && now < end; }).ToProperty();
}

// The whole seconds left until "then", or "otherwise" while isWaiting is false.
Kiln::ReadOnlyProperty<std::int64_t> SecondsUntil(DateTime then, const Stream<DateTime>& time,
                                                  const Stream<bool>& isWaiting, std::int64_t otherwise) {
    return Kiln::CombineLatest(time, isWaiting,
                               [=](DateTime now, bool waits) {
                                   // Integer division drops the fraction: 90.7 seconds left give
                                   // 90. The maximum below turns a moment that has passed into 0
                                   // instead of a negative number.
                                   const auto left = (then - now).Ticks() / Kiln::ticksPerSecond;
                                   return waits ? std::max<std::int64_t>(left, 0) : otherwise;
                               })
        .ToProperty();
}

Kiln::ReadOnlyProperty<std::string> DurationText(const Stream<std::int64_t>& seconds) {
    return seconds.Map(TextUtils::FormatSecondsShortWithDays).ToProperty();
}

// Returns for each goal whether it is completed. Skips goals whose id contains the text.
std::vector<Stream<bool>> CompletedGoals(const EventState& farm, const std::string& except = "\n") {
    // The list is fixed here, so goals added to the farm later are not in it. With the default
    // text, only an id containing a line break would be skipped.
    std::vector<Stream<bool>> completed;
    for (const auto& goal : farm.GoalStates)
        if (goal->id.find(except) == std::string::npos) completed.push_back(goal->Completed);
    return completed;
}

Stream<bool> All(const std::vector<Stream<bool>>& flags) {
    // No flags count as false, so HasCompletedAllGoals stays false for an event without goals.
    if (flags.empty()) return Kiln::Just(false);
    return Not(RXExt::CombineLatestAnyFalse(flags));
}

Stream<bool> Any(const std::vector<Stream<bool>>& flags) { return RXExt::CombineLatestAnyTrue(flags); }

} // namespace

void EventRunner::Describe(Kiln::ClassInfo& info) {
    using E = EventRunner;
    Kiln::Class<E>(info)
        .Member("CurrentUTCTime", &E::CurrentUTCTime)
        .Member("ShowTease", &E::ShowTease)
        .Member("CurrentlyAvailable", &E::CurrentlyAvailable)
        .Member("TimeTillEvent", &E::TimeTillEvent)
        .Member("TimeTillEventText", &E::TimeTillEventText)
        .Member("TimeLeftInEvent", &E::TimeLeftInEvent)
        .Member("TimeLeftInEventText", &E::TimeLeftInEventText)
        .Member("EventEnded", &E::EventEnded)
        .Member("HasSeen", &E::HasSeen)
        .Member("HasParticipated", &E::HasParticipated)
        .Member("HasCompletedAllGoals", &E::HasCompletedAllGoals)
        .Member("HasCompletedSomeGoals", &E::HasCompletedSomeGoals)
        .Member("RewardsClaimed", &E::RewardsClaimed)
        .Member("CanPlayEvent", &E::CanPlayEvent)
        .Member("HasRewards", &E::HasRewards)
        .Member("CanClaim", &E::CanClaim)
        .Member("CanCollectAllRewards", &E::CanCollectAllRewards)
        .Member("CanBuyRewards", &E::CanBuyRewards)
        .Member("CanBuyFastForwardRewards", &E::CanBuyFastForwardRewards)
        .Member("ShouldGoBackToMain", &E::ShouldGoBackToMain)
        .Member("ShowEvent", &E::ShowEvent)
        .Member("NewEventAvailableAndAccessable", &E::NewEventAvailableAndAccessable)
        .Operation("SetCurrentEvent", &E::SetCurrentEvent)
        .Operation("MarkEventSeen", &E::MarkEventSeen);
}

// Members are initialized in the order of the header, and later ones read earlier ones, so moving
// a declaration can make an initializer read an unset member. The parameter config is moved from
// first, which is why the rest use Config. For example, with three of five goals done,
// CanPlayEvent is true and HasRewards false while the event is open. After the end these two swap,
// CanBuyRewards turns true, and so does CanClaim until the rewards are claimed.
EventRunner::EventRunner(std::shared_ptr<const EventConfig> config, const std::shared_ptr<EventState>& farm,
                         GameService& game, const UnbiasedTimeService& time)
    : Config(std::move(config)), ShowTease(IsBetween(CurrentUTCTime, Config->TeaseDate(), Config->StartDate)),
      CurrentlyAvailable(IsBetween(CurrentUTCTime, Config->StartDate, Config->EndDate())),
      TimeTillEvent(SecondsUntil(Config->StartDate, CurrentUTCTime, ShowTease,
                                 Config->StartDate.Ticks() / Kiln::ticksPerSecond)),
      TimeTillEventText(DurationText(TimeTillEvent)),
      TimeLeftInEvent(SecondsUntil(Config->EndDate(), CurrentUTCTime, CurrentlyAvailable, 0)),
      TimeLeftInEventText(DurationText(TimeLeftInEvent)),
      EventEnded(TimeLeftInEvent.Map([](std::int64_t left) { return left == 0; }).ToProperty()),
      HasSeen(farm->HasSeen), HasParticipated(farm->HasParticipated),
      HasCompletedAllGoals(All(CompletedGoals(*farm)).ToProperty()),
      HasCompletedSomeGoals(Any(CompletedGoals(*farm)).ToProperty()), RewardsClaimed(farm->RewardsClaimed),
      CanPlayEvent(RXExt::And(CurrentlyAvailable, Not(HasCompletedAllGoals)).ToProperty()),
      HasRewards(RXExt::And(HasCompletedSomeGoals, Not(CanPlayEvent)).ToProperty()),
      CanClaim(All({EventEnded, HasCompletedSomeGoals, Not(RewardsClaimed)}).ToProperty()),
      CanCollectAllRewards(HasCompletedAllGoals),
      CanBuyRewards(All({EventEnded, HasCompletedSomeGoals, Not(HasCompletedAllGoals)}).ToProperty()),
      CanBuyFastForwardRewards(All({Not(EventEnded), Any(CompletedGoals(*farm, "participateInEventX1")),
                                    Not(HasCompletedAllGoals)})
                                   .ToProperty()),
      ShouldGoBackToMain(game.arguments.EventID == Config->ID
                             ? RXExt::Or(EventEnded, CanCollectAllRewards).ToProperty()
                             : Kiln::Property<bool>(false)),
      ShowEvent(All({Any({ShowTease, CurrentlyAvailable, HasCompletedSomeGoals}), Not(RewardsClaimed)})
                    .ToProperty()),
      NewEventAvailableAndAccessable(
          All({game.Player.Features->EventFarms, CurrentlyAvailable, Not(HasParticipated), Not(HasSeen)})
              .ToProperty()),
      _farm(farm), _game(game) {
    // Has to wait for the body: NowBy reads _farm, which is declared after the states and so is
    // set after them.
    FollowTime(time);
}

// Checks the time every second once the event is near, and only rarely before. Also checks it at each return
// to the game: otherwise popups would still open on the farm of an event that is over.
void EventRunner::FollowTime(const UnbiasedTimeService& time) {
    const auto isNear = [this, &time](auto) {
        const auto now = NowBy(time);
        return Config->TeaseDate() <= now && now <= Config->EndDate();
    };
    // First lets one value through, so only a single one-second timer is started. It keeps running
    // after the end date, which lets EventEnded turn true. Until the event is near, CurrentUTCTime
    // keeps its initial value. The lambdas hold the time service by reference, so it has to
    // outlive these subscriptions.
    time.CurrentUTCTimeSlow()
        .First(isNear)
        .FlatMap([&time](auto) {
            const auto everySecond = Kiln::Interval(1).Map([&time](auto) { return time.NowUTC(); });
            return Kiln::Merge(everySecond, time.CurrentUTCTimeSlow());
        })
        .Subscribe([this, &time](auto) { CurrentUTCTime.Set(NowBy(time)); })
        .AddTo(_subscriptions);
    // When this event ends, lets the others check at once whether they are near.
    EventEnded.Pairwise([](bool before, bool now) { return !before && now; })
        .Filter(RXExt::IsTrue)
        .Delay(1)
        .Subscribe([](bool) { UnbiasedTimeService::UpdateCurrentUTCTimeSlow.SetAndNotify(true); })
        .AddTo(_subscriptions);
}

// An event that the player has visited has begun, even if the clock has been set back since.
DateTime EventRunner::NowBy(const UnbiasedTimeService& time) const {
    const auto now = time.NowUTC();
    // If a visited event starts on the 10th and the clock says the 8th, the result is the 10th,
    // and the event counts as open. Later times pass unchanged, so the event still ends at its end
    // date.
    return _farm->EventStartTime.Value() > 0 ? std::max(now, Config->StartDate) : now;
}

std::shared_ptr<EventState> EventRunner::GetEventStateForEventRunner() const {
    // Looks the farm up anew instead of returning _farm, which keeps the object alive even after
    // the player's list has dropped it.
    const auto* farm = _game.Player.EventStates.Find(Config->ID);
    return farm ? *farm : nullptr;
}

void EventRunner::SetCurrentEvent() { _game.ChangeLocation(Config->ID); }

void EventRunner::CollectRewardsFromDifferentEvent(const std::string& eventId) {
    _game.ChangeLocation(MainArguments::DEFAULT_ID, eventId);
}

void EventRunner::MarkEventSeen() { _farm->HasSeen.Set(true); }

void EventRunner::MarkEventParticipated() { _farm->HasParticipated.Set(true); }

std::shared_ptr<EventRunner>
EventRunner::Factory::CreateNew(const std::shared_ptr<const EventConfig>& config) {
    const auto farm = _farms.Create(config);
    // Has to precede the runner: its constructor collects the flags of the goals that exist at
    // that moment, and with none HasCompletedAllGoals would stay false.
    _goals.Create(*farm); // adds the goals of a new farm
    return std::make_shared<EventRunner>(config, farm, _game, _time);
}

} // namespace Quorvel::Tillwick
