#pragma once

#include "Kiln/controls/Button.h"
#include "Kiln/objects/Curve.h"
#include "Tillwick.Core/touch/ButtonHoldEvent.h"

#include <functional>

// Buttons that repeat while a finger holds them, faster and faster.
namespace Quorvel::RXExt {

// Returns the repetitions of one hold that began at this game time.
using HoldTriggers = std::function<Kiln::Stream<std::int64_t>(double startTime)>;

// Repetitions per second by seconds held: from 2 up to 1000 after 10 seconds.
const Kiln::Curve& DefaultCurve();

// Sends true when a finger presses the button or slides onto it.
Kiln::Stream<bool> ButtonDownsOrEnters(Kiln::Button& button);
// Sends true at the end of each hold.
Kiln::Stream<bool> ButtonUpsOrExits(Kiln::Button& button);

// Sends a Down for each hold, then the repetitions, then an Up. A hold also ends when the button is hidden or
// disabled.
Kiln::Stream<ButtonHoldEvent> OnButtonHeldEventsAsObservable(Kiln::Button& button,
                                                             HoldTriggers triggers = nullptr);
// Only the amounts: 1 at the press, then the repetitions.
Kiln::Stream<std::int64_t> OnButtonHeldAsObservable(Kiln::Button& button, HoldTriggers triggers = nullptr);
Kiln::Stream<std::int64_t> OnButtonHeldAsObservable(Kiln::Button& button, const Kiln::Curve& curve);

// Sends repetitions at the curve's rate for the time since the start. Those of one frame are sent as a single
// number.
Kiln::Stream<std::int64_t> AnimationCurveObservable(double startTime, const Kiln::Curve& curve);
Kiln::Stream<std::int64_t> AnimationCurveObservable(const Kiln::Curve& curve);

} // namespace Quorvel::RXExt
