#pragma once

#include "Kiln/input/Pointer.h"

#include <limits>

namespace Kiln {

// A finger that comes down.
struct Tap {
    double time = -1;
    Vector2 place;                     // in units
    Ref<SceneObject> target;           // takes the press
    QuickTaps taken = QuickTaps::Each; // by what would be clicked
};

// Knows the taps that are meant for something else than what is under the finger by now, and those that come
// too fast for something dear.
class StrayTaps {
public:
    // Whether this tap, the latest one, is to do nothing.
    bool IsStray(const Tap& tap);
    // This one was no tap, as it has stopped or moved a list: nor is a second one there.
    void Note(const Tap& tap);
    // The finger is lifted. It may bounce: a long press counts as if it had begun only shortly before.
    void NoteRelease();

    // Something opens by itself: the player's next taps are still meant for what was there, until he has
    // paused for so many seconds, or for the longest time that he can be kept waiting.
    void AwaitPause(double seconds = quickSeconds, double longest = 1);
    static constexpr double forever = std::numeric_limits<double>::infinity();

private:
    // From the beginning of one tap to that of the next: whoever is faster taps quickly. With the frame in
    // which a tap comes, it is 0.4 seconds.
    static constexpr double quickSeconds = 0.38;

    // Goes through all the rules. The first one that fits decides.
    bool RulesOut(const Tap& tap) const;

    double _latest = -1; // when a finger came down, or something has opened
    Tap _last;           // that wasn't stray, or stopped a list
    double _since = -1;  // the finger goes on tapping things like that
    double _pauseAwaited = 0;
    double _awaitedUntil = -1;
};

} // namespace Kiln
