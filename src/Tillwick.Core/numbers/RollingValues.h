#pragma once

#include "Kiln/streams/Stream.h"
#include "Tillwick.Core/numbers/BigDouble.h"

namespace Quorvel {

// One roll of a counter from an old amount to the new one.
struct RollingValues {
    double startTime; // game time in seconds
    BigDouble next;
    BigDouble previous;
    BigDouble speed; // per second, negative for a fall
};

namespace RXExt {

BigDouble rollingSpeed(BigDouble next, BigDouble previous, float delayUp, float delayDown);
// The amount to show now. It never goes beyond the new amount.
BigDouble rollStep(const RollingValues& values);

// Follows the amounts of the source like a rolling counter, with a step in each frame. A rise takes delayUp
// seconds, a fall delayDown.
Kiln::Stream<BigDouble> ToRollingObservable(const Kiln::Stream<BigDouble>& source, float delayUp,
                                            float delayDown);

} // namespace RXExt

} // namespace Quorvel
