/*
 * Turns jumps of an amount into a steady count. Each pair of successive amounts becomes a
 * RollingValues with a start time and a speed. Each frame works out the amount from these alone,
 * so rounding doesn't add up.
 */
#include "Tillwick.Core/numbers/RollingValues.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/streams/CombineLatest.h"

namespace Quorvel::RXExt {

namespace {

double GameTime() { return Kiln::Engine::Current().clock.Time(); }

} // namespace

BigDouble rollingSpeed(BigDouble next, BigDouble previous, float delayUp, float delayDown) {
    const float delay = next > previous ? delayUp : delayDown;
    // Without a positive delay the roll lasts a microsecond, which also avoids dividing by zero.
    return (next - previous) / BigDouble(delay > 0 ? delay : 1e-6F);
}

BigDouble rollStep(const RollingValues& values) {
    const auto value = values.previous + values.speed * BigDouble(GameTime() - values.startTime);
    // Looks at the sign of what is left, because amounts below 1 can't be compared with zero.
    const auto left = values.next - value;
    // From 100 to 200 at 50 a second, 1 second gives 150; after 3 seconds left is -50, so next is
    // returned. Speed 0 gives next too.
    return left.numerator() * values.speed.numerator() > 0 ? value : values.next;
}

Kiln::Stream<BigDouble> ToRollingObservable(const Kiln::Stream<BigDouble>& source, float delayUp,
                                            float delayDown) {
    const auto rolls = source.Pairwise([=](BigDouble previous, BigDouble next) {
        return RollingValues{GameTime(), next, previous, rollingSpeed(next, previous, delayUp, delayDown)};
    });
    const auto steps =
        Kiln::CombineLatest(rolls, Kiln::EveryFrame(),
                            [](const RollingValues& values, std::int64_t) { return rollStep(values); });
    // Pairwise gives nothing before a second amount, so the first is passed on by itself. Distinct
    // drops the repeats of next after a roll.
    return source.First().Concat(steps).Distinct();
}

} // namespace Quorvel::RXExt
