#pragma once

#include "Kiln/canvas/Bitmap.h"

#include <memory>
#include <vector>

struct SDL_Renderer;
struct SDL_Texture;

namespace Kiln {

// A rectangle of a texture, in pixels.
struct AtlasPart {
    SDL_Texture* texture = nullptr;
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;
    float textureWidth = 1;
    float textureHeight = 1;
};

// Packs many pictures into few large textures, so that they can be drawn together.
class Atlas {
public:
    explicit Atlas(SDL_Renderer* renderer) : _renderer(renderer) {}

    // Large pictures get a texture of their own.
    AtlasPart Add(const Bitmap& bitmap);
    // Frees every texture; no part may be used afterwards.
    void Clear() { _textures.clear(), _shelves.clear(); }

private:
    struct TextureDeleter {
        void operator()(SDL_Texture* texture) const;
    };
    // A row of pictures of about the same height.
    struct Shelf {
        SDL_Texture* texture;
        int y;
        int height;
        int used;
    };

    SDL_Texture* MakeTexture(int width, int height);
    // A shelf with room for that much, on a new page if need be.
    Shelf& FindShelf(int width, int height);
    static AtlasPart Write(SDL_Texture* texture, int x, int y, int size, const Bitmap& bitmap);

    SDL_Renderer* _renderer;
    std::vector<std::unique_ptr<SDL_Texture, TextureDeleter>> _textures;
    std::vector<Shelf> _shelves;
    SDL_Texture* _page = nullptr; // the newest one
    int _pageUsed = 0;            // how far down shelves reach on it
};

} // namespace Kiln
