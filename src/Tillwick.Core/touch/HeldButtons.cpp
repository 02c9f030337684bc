/*
 * Turns pointer events on a button into holds, and each hold into a Down, repetitions and an Up.
 * OnButtonHeldEventsAsObservable is the centre: it finds the starts and ends, and asks the
 * triggers for the repetitions between them. By default these come from AnimationCurveObservable,
 * which runs SendAtRate as a routine. The other button streams filter or map its events, except
 * ButtonDownsOrEnters, which feeds it.
 */
#include "Tillwick.Core/touch/HeldButtons.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/tasks/Routine.h"
#include "Tillwick.Core/Streams.h"

#include <cmath>

namespace Quorvel::RXExt {

namespace {

using Kiln::Merge;
using Kiln::PointerEvent;
using Kiln::Stream;

const Kiln::Clock& Clock() { return Kiln::Engine::Current().clock; }
double GameTime() { return Clock().Time(); }

bool CanBeHeld(const Kiln::Ref<Kiln::Button>& button) {
    return button && button->Interactable && button->Object().IsActive();
}

// Sends the repetitions of one hold until the subscription ends.
Kiln::Routine SendAtRate(Kiln::Observer<std::int64_t> out, double startTime, Kiln::Curve curve) {
    while (true) {
        const float rate = curve.At(static_cast<float>(GameTime() - startTime));
        // A rate of 0 would make the wait below infinite, so the stream fails instead.
        if (rate == 0) {
            out.Fail(std::make_exception_ptr(
                Kiln::Error("Use curves that won't produce zeros, will cause infinite wait time.")));
            co_return;
        }
        // Below one repetition per frame, it waits for a single one; otherwise it sends a whole
        // frame's worth. With frames of 0.02 seconds, a rate of 2 sends 1 after 0.5 seconds, and a
        // rate of 501 sends 10 after one frame, from 10.02 cut to a whole number. Negative rates
        // send negative amounts.
        if (std::abs(rate) * static_cast<float>(Clock().FrameSeconds()) < 1) {
            co_await Kiln::Seconds(1 / std::abs(rate));
            out.Next(rate > 0 ? 1 : -1);
        } else {
            co_await Kiln::Frames(1);
            out.Next(static_cast<std::int64_t>(rate * static_cast<float>(Clock().FrameSeconds())));
        }
    }
}

} // namespace

const Kiln::Curve& DefaultCurve() {
    static const auto curve = Kiln::Curve::Linear(0, 2, 10, 1000);
    return curve;
}

Stream<bool> ButtonDownsOrEnters(Kiln::Button& button) {
    const auto enters =
        PointerEnters(button.Object()).Filter([](const PointerEvent& event) { return event.canClick; });
    return Merge(PointerDowns(button.Object()), enters)
        .Filter([button = Kiln::Ref<Kiln::Button>(button)](const PointerEvent&) {
            return button && button->Interactable;
        })
        .Map([](const PointerEvent&) { return true; });
}

Stream<bool> ButtonUpsOrExits(Kiln::Button& button) {
    // Built on the full hold events, so it also reports a button that was hidden or disabled, and
    // ignores a release without a hold.
    return OnButtonHeldEventsAsObservable(button)
        .Filter([](const ButtonHoldEvent& event) { return event.Type == ButtonHoldType::Up; })
        .Map([](const ButtonHoldEvent&) { return true; });
}

Stream<ButtonHoldEvent> OnButtonHeldEventsAsObservable(Kiln::Button& button, HoldTriggers triggers) {
    if (!triggers)
        triggers = [](double startTime) { return AnimationCurveObservable(startTime, DefaultCurve()); };
    // These false values also pass through Distinct below. Without them, a second press would look
    // like a repeat of the first and be dropped.
    const auto ends =
        Merge(PointerExits(button.Object()), PointerUps(button.Object())).Map([](const PointerEvent&) {
            return false;
        });
    // Distinct, because a press sends both an enter and a down, but starts only one hold.
    const auto starts = Merge(ButtonDownsOrEnters(button), ends).Distinct().Filter(RXExt::IsTrue);
    const auto hidden =
        Kiln::EveryFrame()
            .First([button = Kiln::Ref<Kiln::Button>(button)](std::int64_t) { return !CanBeHeld(button); })
            .Map([](std::int64_t) { return false; });
    return starts.FlatMap([triggers, exits = Merge(ends, hidden)](bool) {
        // The game time is read at the start of each hold, so every hold begins at the start of
        // the curve.
        return triggers(GameTime())
            .Map([](std::int64_t amount) { return ButtonHoldEvent{ButtonHoldType::Hold, amount}; })
            .StartWith({ButtonHoldType::Down})
            .TakeUntil(exits)
            .Concat(Kiln::Just(ButtonHoldEvent{ButtonHoldType::Up}));
    });
}

Stream<std::int64_t> OnButtonHeldAsObservable(Kiln::Button& button, HoldTriggers triggers) {
    return OnButtonHeldEventsAsObservable(button, std::move(triggers))
        .Filter([](const ButtonHoldEvent& event) { return event.isDownOrHold(); })
        .Map([](const ButtonHoldEvent& event) { return event.Amount; });
}

Stream<std::int64_t> OnButtonHeldAsObservable(Kiln::Button& button, const Kiln::Curve& curve) {
    return OnButtonHeldAsObservable(
        button, [curve](double startTime) { return AnimationCurveObservable(startTime, curve); });
}

Stream<std::int64_t> AnimationCurveObservable(double startTime, const Kiln::Curve& curve) {
    // The curve is captured by copy, because the routine runs on after this call. Each
    // subscription gets its own routine, but all measure from the same startTime.
    return Stream<std::int64_t>::Create([=](const Kiln::Observer<std::int64_t>& out) -> Kiln::Subscription {
        return SendAtRate(out, startTime, curve);
    });
}

Stream<std::int64_t> AnimationCurveObservable(const Kiln::Curve& curve) {
    // Time counts from this call, not from the subscription.
    return AnimationCurveObservable(GameTime(), curve);
}

} // namespace Quorvel::RXExt
