#include "Kiln/input/StrayTaps.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/streams/Scheduler.h"

namespace Kiln {

// Taps are delivered once a frame, so each may have happened up to this much earlier.
static double FrameSeconds() { return Engine::Current().clock.UnscaledFrameSeconds(); }

bool StrayTaps::RulesOut(const Tap& tap) const {
    const double time = tap.time - FrameSeconds();
    const double pause = time - _latest;
    const bool isSameThing = tap.target && tap.target == _last.target;
    const bool isSameKind = tap.taken == _last.taken;

    // 1. After something opened by itself, taps are ignored until the finger has paused.
    if (time < _awaitedUntil && pause < _pauseAwaited) return true;
    // 2. A tap that isn't quick counts.
    if (pause >= quickSeconds) return false;
    // 3. A quick tap does nothing that is expensive or can't be undone.
    if (tap.taken == QuickTaps::None) return true;
    // 4. A quick tap on the same object counts, unless it would undo or repeat the last tap.
    if (isSameThing) return tap.taken == QuickTaps::First;
    // 5. A quick tap on another object of the same kind counts: for OnNext always, for OnNextInTime only
    // after a while of tapping.
    if (isSameKind && tap.taken == QuickTaps::OnNext) return false;
    if (isSameKind && tap.taken == QuickTaps::OnNextInTime && time >= _sameKindSince + quickSeconds)
        return false;
    // 6. Any other quick tap is ignored near the place of _last, until quickSeconds after it.
    return (tap.place - _last.place).Length() < 90 && time < _last.time + quickSeconds;
}

bool StrayTaps::IsStray(const Tap& tap) {
    if (RulesOut(tap)) {
        _latest = tap.time;
        return true;
    }
    _awaitedUntil = -1;
    Note(tap);
    return false;
}

void StrayTaps::Note(const Tap& tap) {
    // Longer than quickSeconds, because no finger taps at an even pace.
    constexpr double longestGap = 0.6;
    if (tap.taken != _last.taken || tap.time >= _latest + longestGap) _sameKindSince = tap.time;
    _latest = tap.time;
    _last = tap;
}

void StrayTaps::NoteRelease() {
    constexpr double longestPress = 0.25;
    const double begun = MainThreadUnscaled().Now() - longestPress;
    if (begun <= _latest) return;
    if (_last.time == _latest) _last.time = _sameKindSince = begun; // the latest tap wasn't stray
    _latest = begun;
}

void StrayTaps::AwaitPause(double seconds, double longest) {
    _latest = MainThreadUnscaled().Now(); // the pause begins now
    _pauseAwaited = seconds;
    _awaitedUntil = _latest + longest;
}

} // namespace Kiln
