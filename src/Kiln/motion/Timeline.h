#pragma once

#include "Kiln/canvas/Picture.h"
#include "Kiln/objects/Curve.h"
#include "Kiln/objects/Event.h"
#include "Kiln/objects/SceneObject.h"

#include <string>
#include <vector>

namespace Kiln {

// The property that a track animates. Positions, scales and rotations are relative to those in the object's
// file, so that the same movement fits anywhere.
enum class TrackProperty {
    X,     // units to the right
    Y,     // units up
    Scale, // factor
    ScaleX,
    ScaleY,
    Rotation, // degrees
    Opacity,  // 0 to 1; with a CanvasGroup, also for everything below
    Colour,   // index in Colours; a fraction mixes two of them
    Picture,  // index in Pictures
    Active,   // active from 0.5 on
};

// A property of an object over time.
struct Track {
    static void Describe(ClassInfo& info);

    Ref<SceneObject> Object;
    TrackProperty Property = TrackProperty::Scale;
    Curve Keys;
    std::vector<Colour> Colours;
    std::vector<Picture> Pictures;
};

// Operations to call at a certain time of a timeline. They are called without a window too, because the game
// depends on them.
struct Moment {
    static void Describe(ClassInfo& info);

    float At = 0;
    Event<> Calls;
};

// A named movement. Without a Length, it lasts until its last key or moment.
struct Timeline {
    static void Describe(ClassInfo& info);

    float Duration() const;

    std::string Name;
    bool Loop = false;
    float Length = 0;
    std::vector<Track> Tracks;
    std::vector<Moment> Moments;
};

// When an animator goes from one timeline to another: on a trigger ("Coinhit"), a flag ("Open", "!Open"), a
// comparison ("Level > 2"), or at the end of the timeline ("end").
struct Transition {
    static void Describe(ClassInfo& info);

    std::string From = "any";
    std::string To;
    std::string When = "end";
};

} // namespace Kiln
