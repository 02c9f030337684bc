/*
 * Changes when values arrive. One converter sends each value later, and the other replaces a jump
 * between two values with a series of steps, one per frame. For the easing, EaseFloat pairs each
 * value with the one before it, and Transition turns the pair into a stream that ends at the new
 * value.
 */
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Kiln/objects/Curve.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

#include <utility>

// Converters that delay values or spread them over time.
namespace Quorvel {

namespace {

using Kiln::Stream;

// Delays each value.
class RxUiConvertDelay : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<RxUiConvertDelay>(info)
            .Field("Delay", &RxUiConvertDelay::Delay)
            .Converter("DelayedBool", &RxUiConvertDelay::Delayed<bool>)
            .Converter("DelayedString", &RxUiConvertDelay::Delayed<std::string>)
            .Converter("DelayedInt", &RxUiConvertDelay::Delayed<int>)
            .Converter("DelayedLong", &RxUiConvertDelay::Delayed<std::int64_t>)
            .Converter("DelayedVector2", &RxUiConvertDelay::Delayed<Kiln::Vector2>)
            .Converter("DelayedVector3", &RxUiConvertDelay::Delayed<Kiln::Vector3>)
            .Converter("DelayedGameObject", &RxUiConvertDelay::Delayed<Kiln::Ref<Kiln::SceneObject>>);
    }
    // Delay is read when the converter is applied, so later changes don't affect this stream.
    template <class T> Stream<T> Delayed(const Stream<T>& source) const { return source.Delay(Delay); }

    float Delay = 0;
};
const Kiln::Listed<RxUiConvertDelay> delay;

// Moves from each value to the next one over time, along its curve.
class RxUiConvertEasing : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<RxUiConvertEasing>(info)
            .Field("Curve", &RxUiConvertEasing::Curve)
            .Field("Duration", &RxUiConvertEasing::Duration)
            .Converter("EaseFloat", &RxUiConvertEasing::EaseFloat)
            .Member("CurveAbsoluteValues", &RxUiConvertEasing::CurveAbsoluteValues);
    }
    // The first value is paired with itself: it appears without a transition.
    Stream<float> EaseFloat(const Stream<float>& source) const {
        // The values 5 and 8 give the pairs (5, 5) and (5, 8). This relies on the source sending
        // its current value again when Concat subscribes to it. SwitchMap drops a running
        // transition when a new pair comes.
        return source.First().Concat(source).Pairwise().SwitchMap(
            [this](const std::pair<float, float>& way) { return Transition(way.first, way.second); });
    }
    // Sends the curve's two end values one after the other, without regard to Duration: 0 and then
    // 1 for the default curve.
    Stream<float> CurveAbsoluteValues() { return Kiln::Just(Curve.At(0)).Concat(Kiln::Just(Curve.At(1))); }

    Kiln::Curve Curve = Kiln::Curve::Linear(0, 0, 1, 1);
    float Duration = 0;

private:
    // With the default curve, a quarter of the way from 10 to 20 gives 12.5. The last step lands
    // on the new value only if the curve is 1 at its end.
    Stream<float> Transition(float from, float to) const {
        const auto& clock = Kiln::Engine::Current().clock;
        // The start time is fixed when the transition is made. With a Duration of 2, half a second
        // gives 0.25; a Duration of 0 goes straight to 1.
        const auto progress = [this, &clock, start = clock.Time()](std::int64_t) {
            return Duration > 0 ? std::min(1.0F, static_cast<float>(clock.Time() - start) / Duration) : 1;
        };
        // The test returns the old flag while storing the new one: the shares 0.5, 1, 1 pass twice
        // and stop at the third. Testing for a share below 1 would lose the final value.
        const auto end = std::make_shared<bool>(false); // whether the final value has been sent
        return Kiln::EveryFrame()
            .Map(progress)
            .TakeWhile([end](float share) { return !std::exchange(*end, share >= 1); })
            .Map([this, from, to](float share) { return from + (to - from) * Curve.At(share); });
    }
};
const Kiln::Listed<RxUiConvertEasing> easing;

} // namespace

} // namespace Quorvel
