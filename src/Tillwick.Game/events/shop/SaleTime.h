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

// When a section or item of an event's shop is on sale. Times count from the player's first visit.
class SaleTime {
public:
    static void Describe(Kiln::ClassInfo& info);
    // An end of 0 or less means the event's end.
    SaleTime(const EventState& farm, const ITimeService& time, std::int64_t startSeconds,
             std::int64_t endSeconds);

    const bool IsLimited; // whether it has its own end
    const Kiln::ReadOnlyProperty<std::int64_t> TimeLeftSeconds;
    const Kiln::ReadOnlyProperty<std::int64_t> TimeToStartSeconds;
    Kiln::Stream<std::string> TimeLeftString() const;
    Kiln::Stream<bool> IsNow() const;
};

// Whether to show an item or a section: while it is available, and for this many seconds afterwards, so that
// the player sees why it disappears.
Kiln::Stream<bool> DelayHiding(const Kiln::Stream<bool>& isAvailable, double seconds);
// Sends true each time it becomes unavailable.
Kiln::Stream<bool> WhenUnavailable(const Kiln::Stream<bool>& isAvailable);

} // namespace Quorvel::Tillwick
