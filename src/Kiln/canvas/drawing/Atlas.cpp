#include "Kiln/canvas/drawing/Atlas.h"

#include <algorithm>

namespace Kiln {

namespace {
constexpr int pageSize = 2048;
constexpr int frame = 2;           // pixels around each picture
constexpr int largestShared = 900; // larger pictures would waste too much of a page

AtlasPart WriteFramed(Texture& texture, int x, int y, const Bitmap& framed) {
    texture.Write(x, y, framed);
    const auto f = [](int value) { return static_cast<float>(value); };
    return {&texture,
            {{f(x + frame), f(y + frame)}, {f(framed.width - 2 * frame), f(framed.height - 2 * frame)}}};
}

} // namespace

AtlasPart Atlas::Add(const Bitmap& bitmap) {
    // Repeats the picture's edge around it, so that neighbours in the atlas don't mix in when the picture is
    // stretched. The next pixel is transparent: there, the edges of rotated pictures fade out.
    Bitmap framed(bitmap.width + 2 * frame, bitmap.height + 2 * frame);
    for (int y = -1; y <= bitmap.height; ++y) {
        const std::uint32_t* from =
            &bitmap.pixels[static_cast<std::size_t>(std::clamp(y, 0, bitmap.height - 1) * bitmap.width)];
        std::uint32_t* to = &framed.At(frame, y + frame);
        std::copy_n(from, bitmap.width, to);
        to[-1] = from[0];
        to[bitmap.width] = from[bitmap.width - 1];
    }
    if (bitmap.width > largestShared || bitmap.height > largestShared)
        return WriteFramed(MakeTexture(framed.width, framed.height), 0, 0, framed);
    Shelf& shelf = FindShelf(framed.width, framed.height);
    const int x = shelf.used;
    shelf.used += framed.width;
    return WriteFramed(*shelf.texture, x, shelf.y, framed);
}

Atlas::Shelf& Atlas::FindShelf(int width, int height) {
    Shelf* best = nullptr;
    for (Shelf& shelf : _shelves) {
        const bool fits = shelf.height >= height && shelf.height <= height + height / 4 + 4;
        if (fits && shelf.used + width <= pageSize && (!best || shelf.height < best->height)) best = &shelf;
    }
    if (best) return *best;
    const int shelfHeight = height + height / 8;
    if (_shelves.empty() || _pageUsed + shelfHeight > pageSize) {
        _page = &MakeTexture(pageSize, pageSize);
        _pageUsed = 0;
    }
    _shelves.push_back({_page, _pageUsed, shelfHeight, 0});
    _pageUsed += shelfHeight;
    return _shelves.back();
}

Texture& Atlas::MakeTexture(int width, int height) {
    return *_textures.emplace_back(_device.MakeTexture(width, height));
}

} // namespace Kiln
