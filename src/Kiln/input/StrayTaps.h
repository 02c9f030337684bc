#pragma once

#include "Kiln/input/Pointer.h"

#include <limits>

namespace Kiln {

// A finger that comes down.
struct Tap {
    double time = -1;
    Vector2 place;                     // in units
    Ref<SceneObject> target;           // the object that takes the press
    QuickTaps taken = QuickTaps::Each; // quick taps that the clicked object accepts
};

// Finds taps that were meant for something other than what is under the finger by now, and taps that come too
// fast for something expensive.
class StrayTaps {
public:
    // Returns whether this tap, the latest one, must be ignored.
    bool IsStray(const Tap& tap);
    // Records a touch that wasn't a tap, because it stopped or scrolled a list. A quick second touch there
    // isn't a tap either.
    void Note(const Tap& tap);
    // Records that the finger was lifted. The finger may bounce and tap again, so a long press counts as if
    // it had begun shortly before the release.
    void NoteRelease();

    // To be called when something opens by itself. The next taps are still meant for what was there: they are
    // ignored until the player has paused for this many seconds, or the longest time has passed.
    void AwaitPause(double seconds = quickSeconds, double longest = 1);
    static constexpr double forever = std::numeric_limits<double>::infinity();

private:
    // A tap is quick if it begins less than this many seconds after the last one. RulesOut allows for one
    // frame more, which makes it about 0.4 seconds.
    static constexpr double quickSeconds = 0.38;

    // Goes through all the rules. The first one that fits decides.
    bool RulesOut(const Tap& tap) const;

    double _latest = -1;        // when a finger last came down, or something opened
    Tap _last;                  // last tap that counted, or touch that stopped or scrolled a list
    double _sameKindSince = -1; // when the finger began to tap things of this kind
    double _pauseAwaited = 0;
    double _awaitedUntil = -1;
};

} // namespace Kiln
