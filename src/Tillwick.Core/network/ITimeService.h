#pragma once

#include "Kiln/base/DateTime.h"

#include <cstdint>

namespace Quorvel {

// The game's clock: the device's, without any changes that a player has made to it, and corrected by the time
// server.
class ITimeService {
public:
    virtual ~ITimeService() = default;
    virtual Kiln::DateTime NowUTC() const = 0;
    // The same in ticks, as of the present frame, which is cheaper.
    virtual std::int64_t NowTicks() const = 0;
    // Returns the player's date at this UTC time, as the local midnight at which the day began.
    virtual Kiln::DateTime GetBeginningOfDay(Kiln::DateTime time) const = 0;
    virtual bool CanTimeSpanBeAdded(Kiln::DateTime time, Kiln::TimeSpan span) const = 0;
};

} // namespace Quorvel
