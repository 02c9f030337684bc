#pragma once

#include "Kiln/canvas/Stage.h"
#include "Kiln/objects/SceneObject.h"
#include "PageParts.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Driver {

// An object that can be seen on the screen, or that has such a descendant.
struct Sight {
    const Kiln::SceneObject* object = nullptr;
    std::string path; // siblings with the same name are numbered: "Shelf/Jar[2]"
    int depth = 0;
    std::optional<PagePart> part; // set for a part of a web page; its place is in pixels
};

// Sees what a player sees.
class Eyes {
public:
    explicit Eyes(const Kiln::World& world) : _world(world), _stage(world) {}

    // Returns everything visible, parents before their children.
    std::vector<Sight> Look();
    // Returns the visible object with exactly this path, or else all whose paths end with it.
    std::vector<Sight> Find(const std::string& path);
    // Returns the only object that the path matches. Throws if there are none or several.
    Sight FindOne(const std::string& path);

    // Returns all visible text in the object.
    std::string TextOf(const Sight& sight);
    // Returns the objects whose own texts are hard to read, and why: they don't fit into their rectangle or
    // onto their card, or another text lies over them.
    std::map<const Kiln::SceneObject*, std::string> Faults();
    // Returns the visible rectangles of the object, then those of its descendants, each from front to back.
    std::vector<Kiln::Rect> PlacesOf(const Sight& sight);

private:
    struct Spot {
        const Kiln::Graphic* graphic;
        Kiln::Rect place;   // visible part of the graphic, in pixels
        Kiln::Rect written; // the same for a text's letters
        float height = 0;   // of the letters, even where they are cut off
    };
    std::vector<Spot> Spots();
    // Returns the image on which a text is written, such as a row of a list.
    static const Spot* CardUnder(const Spot& text, const std::vector<Spot>& spots);
    static std::string FaultOf(const Spot& own, const std::vector<Spot>& spots);
    // Lists the parts of the web page that the object shows, if it shows one.
    void LookAtPage(const Sight& object, std::vector<Sight>& sights);

    const Kiln::World& _world;
    Kiln::Stage _stage;
};

} // namespace Driver
