#pragma once

#include "Kiln/canvas/Picture.h"
#include "Kiln/objects/Curve.h"
#include "Kiln/objects/Event.h"
#include "Kiln/objects/SceneObject.h"

#include <string>
#include <vector>

namespace Kiln {

// What a track changes. Places, sizes and turns are told from how the object stands in its file, so that the
// same movement fits anywhere.
enum class TrackProperty {
    X,     // units to the right
    Y,     // units up
    Scale, // factor
    ScaleX,
    ScaleY,
    Rotation, // degrees
    Opacity,  // 0 to 1; of a CanvasGroup that of all below
    Colour,   // place in the list of colours; between two it mixes them
    Picture,  // place in the list of pictures
    Active,   // on from 0.5
};

// One thing of one object over time.
struct Track {
    static void Describe(ClassInfo& info);

    Ref<SceneObject> Object;
    TrackProperty Property = TrackProperty::Scale;
    Curve Keys;
    std::vector<Colour> Colours;
    std::vector<Picture> Pictures;
};

// Something that happens at a moment of a timeline. It drives the game, so it comes without a window too.
struct Moment {
    static void Describe(ClassInfo& info);

    float At = 0;
    Event<> Calls;
};

// One movement by its name. Its length is that of its longest track unless it says otherwise.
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
