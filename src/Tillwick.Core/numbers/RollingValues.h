#pragma once

#include "Kiln/streams/Stream.h"
#include "Tillwick.Core/numbers/BigDouble.h"

namespace Quorvel {

// One roll of a counter from an old amount to the new one.
struct RollingValues {
    double startTime; // seconds of the game
    BigDouble next;
    BigDouble previous;
    BigDouble speed; // per second, negative for a fall
};

namespace RXExt {

BigDouble rollingSpeed(BigDouble next, BigDouble previous, float delayUp, float delayDown);
// The amount to show now. It never passes the new one.
BigDouble rollStep(const RollingValues& values);

// Each amount of the source, reached step by step with the frames: it takes the one time to rise and the
// other to fall, in seconds.
Kiln::Stream<BigDouble> ToRollingObservable(const Kiln::Stream<BigDouble>& source, float delayUp,
                                            float delayDown);

} // namespace RXExt

} // namespace Quorvel
