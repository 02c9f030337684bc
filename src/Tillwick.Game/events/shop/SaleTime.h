#pragma once

#include "Kiln/streams/Property.h"

#include <cstdint>
#include <string>

namespace Kiln {
class ClassInfo;
}
namespace Quorvel {
class ITimeService;
}

namespace Quorvel::Tillwick {

class EventState;

// When an event's shop sells something. Its times count from the player's first visit.
class SaleTime {
public:
    static void Describe(Kiln::ClassInfo& info);
    // An end of 0 or less is as long as the event takes.
    SaleTime(const EventState& farm, const ITimeService& time, std::int64_t startSeconds,
             std::int64_t endSeconds);

    const bool IsLimited; // it ends before the event does
    const Kiln::ReadOnlyProperty<std::int64_t> TimeLeftSeconds;
    const Kiln::ReadOnlyProperty<std::int64_t> TimeToStartSeconds;
    Kiln::Stream<std::string> TimeLeftString() const;
    Kiln::Stream<bool> IsNow() const;
};

// Whether to show what may be available: when it no longer is, it stays for a moment, so that the player sees
// why it goes.
Kiln::Stream<bool> IsInSight(const Kiln::Stream<bool>& isAvailable, double seconds);
// True each time that it no longer is.
Kiln::Stream<bool> WhenGone(const Kiln::Stream<bool>& isAvailable);

} // namespace Quorvel::Tillwick
