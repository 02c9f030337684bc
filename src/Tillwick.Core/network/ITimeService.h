#pragma once

#include "Kiln/base/DateTime.h"

#include <cstdint>

namespace Quorvel {

// The game's clock: the device's, corrected by what a player has moved it and by the time server.
class ITimeService {
public:
    virtual ~ITimeService() = default;
    virtual Kiln::DateTime NowUTC() const = 0;
    // The same in ticks, cheap, and the same for the whole frame.
    virtual std::int64_t NowTicks() const = 0;
    virtual Kiln::DateTime GetBeginningOfDay(Kiln::DateTime time) const = 0;
    virtual bool CanTimeSpanBeAdded(Kiln::DateTime time, Kiln::TimeSpan span) const = 0;
};

} // namespace Quorvel
