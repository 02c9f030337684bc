#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/streams/Property.h"

#include <algorithm>

// The farm's timers hold the seconds that are left. One that doesn't run may hold a mark below zero, which
// stays.
namespace Quorvel::Tillwick::Countdown {

inline Kiln::ReadOnlyProperty<bool> IsRunning(const Kiln::Property<float>& timer) {
    return timer.Map([](float seconds) { return seconds > 0; }).Distinct().ToProperty();
}

inline void Advance(const Kiln::Property<float>& timer, float seconds) {
    if (timer.Value() > 0) timer.Set(std::max(timer.Value() - seconds, 0.0F));
}

// What is left of a timer that has run on unseen since its farm was saved.
inline Kiln::TimeSpan Left(const Kiln::Property<float>& timer, std::int64_t savedTicks, Kiln::DateTime now) {
    return Kiln::TimeSpan::FromSeconds(timer.Value()) - (now - Kiln::DateTime(savedTicks));
}

} // namespace Quorvel::Tillwick::Countdown
