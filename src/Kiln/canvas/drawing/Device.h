#pragma once

#include "Kiln/canvas/drawing/Bitmap.h"
#include "Kiln/objects/Vector.h"

#include <memory>
#include <span>

namespace Kiln {

// Pixels that a device can draw from, and draw on.
class Texture {
public:
    Texture(int width, int height) : width(width), height(height) {}
    virtual ~Texture() = default;
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    virtual void Write(int x, int y, const Bitmap& bitmap) = 0;

    const int width;
    const int height;
};

// A rectangle of a texture, moved, stretched and turned. Pixels are counted from the upper left corner.
struct Quad {
    Vector2 corner; // where the upper left corner of the texels is drawn
    Vector2 right;  // from there along the whole upper edge
    Vector2 down;   // from there along the whole left edge
    Rect texels;    // min is the upper left corner
    Colour tint;
};

// Whole pixels, counted from the upper left corner.
struct PixelRect {
    int left = 0;
    int top = 0;
    int right = 0;
    int bottom = 0;
    friend bool operator==(const PixelRect&, const PixelRect&) = default;
};

// Draws with the graphics card, or with the processor if there is none.
class Device {
public:
    virtual ~Device() = default;

    virtual std::unique_ptr<Texture> MakeTexture(int width, int height) = 0;

    // Draws on this texture from now on, after clearing it, or on the window if it is null.
    virtual void Begin(Texture* target) = 0;
    virtual void SetClip(const PixelRect& clip) = 0;
    virtual void Draw(const Texture& texture, std::span<const Quad> quads) = 0;
    // The pixels that have been drawn since Begin.
    virtual Bitmap Read() = 0;
    // Shows the window as it has been drawn.
    virtual void Present() {}
};

} // namespace Kiln
