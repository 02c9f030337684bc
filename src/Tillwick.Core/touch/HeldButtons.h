#pragma once

#include "Kiln/controls/Button.h"
#include "Kiln/objects/Curve.h"
#include "Tillwick.Core/touch/ButtonHoldEvent.h"

#include <functional>

// Buttons that go on while a finger holds them, faster and faster.
namespace Quorvel::RXExt {

// The repetitions of one hold that began at this time of the game.
using HoldTriggers = std::function<Kiln::Stream<std::int64_t>(double startTime)>;

// Repetitions per second by seconds held: from 2 up to 1000 after 10 seconds.
const Kiln::Curve& DefaultCurve();

// True when a finger presses the button, or slides onto it while it is down.
Kiln::Stream<bool> ButtonDownsOrEnters(Kiln::Button& button);
// True at the end of each hold.
Kiln::Stream<bool> ButtonUpsOrExits(Kiln::Button& button);

// For each hold a Down, then the repetitions, then an Up. It also ends when the button is hidden or disabled.
Kiln::Stream<ButtonHoldEvent> OnButtonHeldEventsAsObservable(Kiln::Button& button,
                                                             HoldTriggers triggers = nullptr);
// Only the amounts: 1 at the press, then the repetitions.
Kiln::Stream<std::int64_t> OnButtonHeldAsObservable(Kiln::Button& button, HoldTriggers triggers = nullptr);
Kiln::Stream<std::int64_t> OnButtonHeldAsObservable(Kiln::Button& button, const Kiln::Curve& curve);

// Amounts at the rate that the curve gives for the time since the start. Above one for each frame they come
// together.
Kiln::Stream<std::int64_t> AnimationCurveObservable(double startTime, const Kiln::Curve& curve);
Kiln::Stream<std::int64_t> AnimationCurveObservable(const Kiln::Curve& curve);

} // namespace Quorvel::RXExt
