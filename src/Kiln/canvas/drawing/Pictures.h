#pragma once

#include "Kiln/canvas/SpriteAtlas.h"
#include "Kiln/canvas/drawing/Atlas.h"
#include "Kiln/objects/Vector.h"

#include <map>
#include <optional>
#include <string>
#include <utility>

namespace Kiln {

// A picture's size in units and, if only its middle stretches, the widths of its borders.
struct PictureInfo {
    std::string path; // below the art folder, without the extension
    Vector2 size;
    float left = 0;
    float right = 0;
    float top = 0;
    float bottom = 0;

    bool IsSliced() const { return left + right + top + bottom > 0; }
};

// The game's pictures by name. Each is read when it is first needed, and kept in the sizes in which it is
// shown, so that it is sharp whether large or small.
//
// pictures.txt in the art folder gives names and borders: "name = file, left right top bottom". Others are
// named by their path. If that begins with a folder that doesn't exist, it names a SpriteAtlas.
//
// A file has one pixel per unit. "Tree@2x.png" replaces "Tree.png" where the picture is shown larger.
class Pictures {
public:
    Pictures(const std::string& assetsFolder, Device& device, Atlas& atlas);

    // Null if there is no such picture, which is logged once, or while its atlas is missing.
    const PictureInfo* Find(const std::string& name);
    // Returns the picture's pixels for this size in pixels. If the size won't last, returns one of a few
    // fixed sizes.
    const AtlasPart* At(const std::string& name, Vector2 size, bool willLast);

    // Adds a picture that is made while the game runs, or replaces it.
    void Set(const std::string& name, Vector2 size, const AtlasPart& part);
    void Remove(const std::string& name) { _entries.erase(name); }
    // Drops the pixels of files, which are read again when needed.
    void ForgetPixels();
    // Frees the pixels of sprite atlases that are gone.
    void ForgetGoneAtlases();

private:
    using PixelSize = std::pair<int, int>; // width and height
    struct Entry {
        bool IsKnown() const { return !file.empty() || !parts.empty(); }

        PictureInfo info;
        std::string file;           // empty until it is found, and for pictures made while the game runs
        std::string doubleSizeFile; // file with the picture in twice the size; empty if there is none
        bool isMissing = false;
        bool isOfSpriteAtlas = false;
        Bitmap pixels; // read from the file, and kept until the picture is first shown
        std::map<PixelSize, AtlasPart> parts;
    };

    Entry& FindEntry(const std::string& name);
    // The path without the extension, or nullopt while its sprite atlas is missing.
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
