#pragma once

#include "Kiln/canvas/Stage.h"
#include "Kiln/objects/SceneObject.h"
#include "PageParts.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Driver {

// A visible object: something of it, or of what is below it, can be seen on the screen.
struct Sight {
    const Kiln::SceneObject* object = nullptr;
    std::string path; // equal neighbours are told apart by a number: "Shelf/Jar[2]"
    int depth = 0;
    std::optional<PagePart> part; // of the page of the web that the object shows; its place is in pixels
};

// Sees what a player sees.
class Eyes {
public:
    explicit Eyes(const Kiln::World& world) : _world(world), _stage(world) {}

    // Everything visible, parents before their children.
    std::vector<Sight> Look();
    // The visible objects that this path means: one whose whole path it is, or all whose paths end so.
    std::vector<Sight> Find(const std::string& path);
    // The only one that it means. Throws when there is none, and when there are several.
    Sight FindOne(const std::string& path);

    // What the object and those below it say.
    std::string TextOf(const Sight& sight);
    // The objects whose own texts can't be read well, and why: they don't fit into their room or onto their
    // card, or another text lies over them.
    std::map<const Kiln::SceneObject*, std::string> Faults();
    // Where the object's own graphics are seen, and then those below it, the foremost first.
    std::vector<Kiln::Rect> PlacesOf(const Sight& sight);

private:
    struct Spot {
        const Kiln::Graphic* graphic;
        Kiln::Rect place;   // the part of it that is on the screen, in pixels
        Kiln::Rect written; // the same of a text's letters
        float height = 0;   // of those letters, also where an edge cuts them
    };
    std::vector<Spot> Spots();
    // The picture that a text is written on, such as a row of a list.
    static const Spot* CardUnder(const Spot& text, const std::vector<Spot>& spots);
    static std::string FaultOf(const Spot& own, const std::vector<Spot>& spots);
    // Lists what is on the page that the object shows, if it shows one.
    void LookAtPage(const Sight& object, std::vector<Sight>& sights);

    const Kiln::World& _world;
    Kiln::Stage _stage;
};

} // namespace Driver
