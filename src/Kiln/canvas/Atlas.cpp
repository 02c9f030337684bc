/*
 * Copies pictures into textures and returns where each one lies. A picture first gets a frame one
 * pixel wide, then goes either to a texture of its own or onto a shelf, which is a row on a shared
 * page. MakeTexture puts each texture into _textures, which owns it; shelves and returned parts
 * hold plain pointers that are valid until Clear.
 */
#include "Kiln/canvas/Atlas.h"

#include "Kiln/base/Error.h"

#include <SDL.h>

#include <algorithm>

namespace Kiln {

namespace {
constexpr int pageSize = 2048;
constexpr int largestShared = 900; // pictures beyond that would waste too much of a page
} // namespace

void Atlas::TextureDeleter::operator()(SDL_Texture* texture) const { SDL_DestroyTexture(texture); }

AtlasPart Atlas::Add(const Bitmap& bitmap) {
    // Its own edge is repeated around it, so that nothing of its neighbours shows when it is scaled.
    Bitmap framed(bitmap.width + 2, bitmap.height + 2);
    for (int y = 0; y < framed.height; ++y)
        for (int x = 0; x < framed.width; ++x)
            framed.At(x, y) =
                bitmap.At(std::clamp(x - 1, 0, bitmap.width - 1), std::clamp(y - 1, 0, bitmap.height - 1));
    if (bitmap.width > largestShared || bitmap.height > largestShared) {
        SDL_Texture* own = MakeTexture(framed.width, framed.height);
        return Write(own, 0, 0, 0, framed);
    }
    Shelf& shelf = FindShelf(framed.width, framed.height);
    const int x = shelf.used;
    shelf.used += framed.width;
    return Write(shelf.texture, x, shelf.y, pageSize, framed);
}

Atlas::Shelf& Atlas::FindShelf(int width, int height) {
    Shelf* best = nullptr;
    for (Shelf& shelf : _shelves) {
        // A shelf may be about a quarter too high: 100 rows fit shelves of 100 to 129. Among those
        // with enough width left, the lowest wastes the least.
        const bool fits = shelf.height >= height && shelf.height <= height + height / 4 + 4;
        if (fits && shelf.used + width <= pageSize && (!best || shelf.height < best->height)) best = &shelf;
    }
    if (best) return *best;
    // The spare height lets slightly higher pictures join later: 100 rows open a shelf of 112.
    const int shelfHeight = height + height / 8;
    // Clear leaves _page as it was, though its texture is gone, so an empty list must lead to a
    // new page.
    if (_shelves.empty() || _pageUsed + shelfHeight > pageSize) {
        _page = MakeTexture(pageSize, pageSize);
        _pageUsed = 0;
    }
    _shelves.push_back({_page, _pageUsed, shelfHeight, 0});
    _pageUsed += shelfHeight;
    return _shelves.back();
}

SDL_Texture* Atlas::MakeTexture(int width, int height) {
    SDL_Texture* texture =
        SDL_CreateTexture(_renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width, height);
    if (!texture) throw Error(std::string("There is no room for a picture: ") + SDL_GetError());
    _textures.emplace_back(texture);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    return texture;
}

AtlasPart Atlas::Write(SDL_Texture* texture, int x, int y, int size, const Bitmap& bitmap) {
    const SDL_Rect place{x, y, bitmap.width, bitmap.height};
    SDL_UpdateTexture(texture, &place, bitmap.pixels.data(), bitmap.width * 4);
    const auto f = [](int value) { return static_cast<float>(value); };
    // The part leaves out the frame, hence one pixel further in and two less in size. A size of 0
    // means that the texture is just as large as the framed picture.
    return {texture,
            f(x + 1),
            f(y + 1),
            f(bitmap.width - 2),
            f(bitmap.height - 2),
            f(size ? size : bitmap.width),
            f(size ? size : bitmap.height)};
}

} // namespace Kiln
