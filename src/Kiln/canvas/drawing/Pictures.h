#pragma once

#include "Kiln/canvas/SpriteAtlas.h"
#include "Kiln/canvas/drawing/Atlas.h"
#include "Kiln/objects/Vector.h"

#include <map>
#include <optional>
#include <string>
#include <utility>

namespace Kiln {

// What is known of a picture: its size in units and, when only its middle stretches, how wide its borders
// are.
struct PictureInfo {
    std::string path; // below the art folder, without the ending
    Vector2 size;
    float left = 0;
    float right = 0;
    float top = 0;
    float bottom = 0;

    bool IsSliced() const { return left + right + top + bottom > 0; }
};

// The game's pictures by name, each read when it is first shown and kept in the sizes in which it is needed,
// so that it is sharp whether it is shown large or small.
//
// pictures.txt in the art folder gives names and borders: "name = file, left right top bottom". Others are
// named by their path. Where that begins with a folder that isn't there, it names a SpriteAtlas.
//
// A file has a pixel for each unit. "Tree@2x.png" takes the place of "Tree.png" where that is shown larger.
class Pictures {
public:
    Pictures(const std::string& assetsFolder, Device& device, Atlas& atlas);

    // Null when there is none, which is logged once, and while its atlas is missing.
    const PictureInfo* Find(const std::string& name);
    // Its pixels for showing it in this size, in pixels. A size that won't last gets the nearest of a few.
    const AtlasPart* At(const std::string& name, Vector2 size, bool willLast);

    // Adds a picture that is made while the game runs, or replaces it.
    void Set(const std::string& name, Vector2 size, const AtlasPart& part);
    void Remove(const std::string& name) { _entries.erase(name); }
    // Pixels are read anew when they are needed.
    void ForgetPixels();
    // Frees the pixels of sprite atlases that are gone.
    void ForgetGoneAtlases();

private:
    using PixelSize = std::pair<int, int>; // width and height
    struct Entry {
        bool IsKnown() const { return !file.empty() || !parts.empty(); }

        PictureInfo info;
        std::string file;        // empty while it is unknown, and for those made while the game runs
        std::string fileOfTwice; // the same in twice the size, if there is one
        bool isMissing = false;
        bool isOfSpriteAtlas = false;
        Bitmap pixels; // the file's, until it is shown for the first time
        std::map<PixelSize, AtlasPart> parts;
    };

    Entry& FindEntry(const std::string& name);
    // Without the file's ending; none while its sprite atlas is missing.
    std::optional<std::string> PathOf(Entry& entry);
    void FindFile(const std::string& name, Entry& entry);
    const AtlasPart& PartOf(Entry& entry, PixelSize size);

    std::string _folder;
    Atlas& _atlas;
    std::map<std::string, Entry, std::less<>> _entries;
    KnownAtlases _spriteAtlases;
    Atlas _spriteAtlasPixels;
};

} // namespace Kiln
