/*
 * Turns start and end offsets into countdowns, and these into an on-sale state. Both countdowns
 * are anchored to the farm's EventStartTime and cut off at the event's end date. The free
 * functions adapt such a state for views, by delaying its end or reporting it.
 */
#include "Tillwick.Game/events/shop/SaleTime.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/data/TextUtils.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/farm/EventState.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<SaleTime> listed;

void SaleTime::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SaleTime>(info).Member("IsNow", &SaleTime::IsNow);
}

// Counts down the seconds to this time after the player's first visit, but at most to the event's end. Has no
// value before the first visit.
static Kiln::ReadOnlyProperty<std::int64_t> SecondsUntil(const EventState& farm, const ITimeService& time,
                                                         std::int64_t secondsFromStart) {
    const auto left = [&time, secondsFromStart, close = farm.Config->EndDate().Ticks()](std::int64_t start) {
        const std::int64_t end = std::min(start + secondsFromStart * Kiln::ticksPerSecond, close);
        // StartWith gives a value at once instead of after a second. The division drops fractions,
        // so 0.9 seconds left already counts as 0. TakeWhile then ends the ticking, and Concat
        // sends the final 0 that it held back.
        return Kiln::Interval(1)
            .StartWith(0)
            .Map([&time, end](std::int64_t) { return (end - time.NowTicks()) / Kiln::ticksPerSecond; })
            .TakeWhile([](std::int64_t seconds) { return seconds > 0; })
            .Concat(Kiln::Just<std::int64_t>(0));
    };
    return farm.EventStartTime.Filter([](std::int64_t start) { return start > 0; })
        .SwitchMap(left)
        .ToProperty();
}

// IsLimited is declared first, so it is set before TimeLeftSeconds uses it.
SaleTime::SaleTime(const EventState& farm, const ITimeService& time, std::int64_t startSeconds,
                   std::int64_t endSeconds)
    : IsLimited(endSeconds > 0),
      TimeLeftSeconds(
          SecondsUntil(farm, time, IsLimited ? endSeconds : std::int64_t{farm.Config->LengthInHours} * 3600)),
      TimeToStartSeconds(SecondsUntil(farm, time, startSeconds)) {}

Kiln::Stream<std::string> SaleTime::TimeLeftString() const {
    return TimeLeftSeconds.Map(TextUtils::FormatSecondsShortWithDays);
}

// If the start lies past the event's end, both countdowns reach 0 together, and the sale never
// begins.
Kiln::Stream<bool> SaleTime::IsNow() const {
    return Kiln::CombineLatest(
               TimeLeftSeconds, TimeToStartSeconds,
               [](std::int64_t left, std::int64_t toStart) { return left > 0 && toStart == 0; })
        .Distinct();
}

Kiln::Stream<bool> DelayHiding(const Kiln::Stream<bool>& isAvailable, double seconds) {
    return Kiln::Merge(isAvailable.First(), isAvailable.Skip(1).SwitchMap([seconds](bool is) {
        // SwitchMap drops a pending false if the item becomes available again in time.
        return is ? Kiln::Just(true) : Kiln::Just(false).Delay(seconds);
    }));
}

Kiln::Stream<bool> WhenUnavailable(const Kiln::Stream<bool>& isAvailable) {
    // The first value is skipped, as being unavailable from the start is no change.
    return RXExt::Not(isAvailable.Skip(1)).Filter(RXExt::IsTrue);
}

} // namespace Quorvel::Tillwick
