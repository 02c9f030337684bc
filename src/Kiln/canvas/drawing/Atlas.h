#pragma once

#include "Kiln/canvas/drawing/Device.h"

#include <memory>
#include <vector>

namespace Kiln {

// A rectangle of a texture, in pixels from its upper left corner.
struct AtlasPart {
    const Texture* texture = nullptr;
    Rect texels;
};

// Packs many pictures into few large textures, so that they can be drawn together.
class Atlas {
public:
    explicit Atlas(Device& device) : _device(device) {}

    // Large pictures get a texture of their own.
    AtlasPart Add(const Bitmap& bitmap);
    // Frees every texture; no part may be used afterwards.
    void Clear() { _textures.clear(), _shelves.clear(); }

private:
    // A row of pictures of about the same height.
    struct Shelf {
        Texture* texture;
        int y;
        int height;
        int used;
    };

    Texture& MakeTexture(int width, int height);
    // Returns a shelf with room for this size, if need be on a new page.
    Shelf& FindShelf(int width, int height);

    Device& _device;
    std::vector<std::unique_ptr<Texture>> _textures;
    std::vector<Shelf> _shelves;
    Texture* _page = nullptr; // the newest page
    int _pageUsed = 0;        // height that shelves take up on it
};

} // namespace Kiln
