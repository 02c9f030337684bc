#pragma once

#include "Kiln/canvas/Atlas.h"
#include "Kiln/objects/Vector.h"

#include <map>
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
// named by their path.
class Pictures {
public:
    Pictures(const std::string& assetsFolder, Atlas& atlas);

    // Null when there is none; that is logged once.
    const PictureInfo* Find(const std::string& name);
    // Its pixels for showing it in this size, in pixels. A size that won't last gets the nearest of a few.
    const AtlasPart* At(const std::string& name, Vector2 size, bool willLast);

    // Adds a picture that is made while the game runs, or replaces it.
    void Set(const std::string& name, Vector2 size, const AtlasPart& part);
    // Pixels are read anew when they are needed.
    void ForgetPixels();

private:
    using PixelSize = std::pair<int, int>; // width and height
    struct Entry {
        PictureInfo info;
        std::string file; // empty while it is unknown, and for those made while the game runs
        bool isMissing = false;
        Bitmap pixels; // the file's, until it is shown for the first time
        Vector2 fileSize;
        std::map<PixelSize, AtlasPart> parts;
    };

    Entry& FindEntry(const std::string& name);
    void FindFile(const std::string& name, Entry& entry) const;
    const AtlasPart& PartOf(Entry& entry, PixelSize size);

    std::string _folder;
    Atlas& _atlas;
    std::map<std::string, Entry, std::less<>> _entries;
};

} // namespace Kiln
