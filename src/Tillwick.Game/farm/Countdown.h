#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/streams/Property.h"

#include <algorithm>

// The farm's timers hold the seconds left. A stopped timer may hold a special negative value, which Advance
// keeps.
namespace Quorvel::Tillwick::Countdown {

inline Kiln::ReadOnlyProperty<bool> IsRunning(const Kiln::Property<float>& timer) {
    return timer.Map([](float seconds) { return seconds > 0; }).Distinct().ToProperty();
}

inline void Advance(Kiln::Property<float>& timer, float seconds) {
    if (timer.Value() > 0) timer.Set(std::max(timer.Value() - seconds, 0.0F));
}

// The time left of a timer that was last saved at savedTicks and has run on since.
inline Kiln::TimeSpan Left(const Kiln::Property<float>& timer, std::int64_t savedTicks, Kiln::DateTime now) {
    return Kiln::TimeSpan::FromSeconds(timer.Value()) - (now - Kiln::DateTime(savedTicks));
}

} // namespace Quorvel::Tillwick::Countdown
