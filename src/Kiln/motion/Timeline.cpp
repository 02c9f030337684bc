/*
 * Names the fields through which scene files fill timelines, tracks, moments and transitions, and
 * works out how long a timeline lasts.
 */
#include "Kiln/motion/Timeline.h"

#include "Kiln/objects/Class.h"

#include <algorithm>

namespace Kiln {

void Track::Describe(ClassInfo& info) {
    Class<Track>(info)
        .Field("Object", &Track::Object)
        .Field("Property", &Track::Property)
        .Field("Keys", &Track::Keys)
        .Field("Colours", &Track::Colours)
        .Field("Pictures", &Track::Pictures);
}

void Moment::Describe(ClassInfo& info) {
    // Scene files write Call, although the member is Calls.
    Class<Moment>(info).Field("At", &Moment::At).Field("Call", &Moment::Calls);
}

void Timeline::Describe(ClassInfo& info) {
    Class<Timeline>(info)
        .Field("Name", &Timeline::Name)
        .Field("Loop", &Timeline::Loop)
        .Field("Length", &Timeline::Length)
        .Field("Tracks", &Timeline::Tracks)
        .Field("Moments", &Timeline::Moments);
}

float Timeline::Duration() const {
    float duration = Length;
    // A positive Length wins even if keys or moments lie beyond it. Otherwise the latest of them
    // counts: keys that last 1.5 and a moment at 2 give 2.
    if (duration > 0) return duration;
    for (const Track& track : Tracks)
        duration = std::max(duration, track.Keys.Duration());
    for (const Moment& moment : Moments)
        duration = std::max(duration, moment.At);
    return duration;
}

void Transition::Describe(ClassInfo& info) {
    Class<Transition>(info)
        .Field("From", &Transition::From)
        .Field("To", &Transition::To)
        .Field("When", &Transition::When);
}

} // namespace Kiln
