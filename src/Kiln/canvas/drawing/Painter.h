#pragma once

#include "Kiln/canvas/Picture.h"
#include "Kiln/canvas/drawing/GlyphCache.h"
#include "Kiln/canvas/drawing/Pictures.h"
#include "Kiln/objects/Transform.h"

#include <vector>

namespace Kiln {

// Draws pictures and letters. Consecutive ones from the same texture go to the device together.
class Painter {
public:
    Painter(Device& device, Pictures& pictures, GlyphCache& glyphs)
        : _device(device), _pictures(pictures), _glyphs(glyphs) {}

    // --- For graphics, in their object's coordinates ---

    // Draws the picture stretched to this rectangle. Its borders, if any, keep their width.
    void DrawPicture(const Picture& picture, const Rect& place, const Colour& tint = {});
    // Draws a part of the picture, given in shares of its size from the lower left corner.
    void DrawPart(const Picture& picture, const Rect& part, const Rect& place, const Colour& tint = {});
    // Draws the whole picture around a point, turned anticlockwise.
    void DrawTurned(const Picture& picture, Vector2 centre, Vector2 size, float degrees,
                    const Colour& tint = {});
    // Draws a letter with the pen at this point. Its size and outline are in units.
    void DrawGlyph(const Glyph& glyph, Vector2 pen, float size, float outline, const Colour& colour);

    // The picture's natural size and borders, or null when there is none.
    const PictureInfo* Find(const Picture& picture) {
        return picture.name.empty() ? nullptr : _pictures.Find(picture.name);
    }

    // --- For the screen ---

    // Begins to draw on a texture, or on the window if it is null.
    void Begin(Texture* target, Vector2 targetSize);
    // Sets where and how the next graphic is drawn. Nothing is drawn outside of the clip, which is in pixels.
    void SetPlace(const Matrix& toPixels, float viewScale, float opacity, const Rect& clip);
    void End();
    // Sets the factor by which pixels that were made for another window size are stretched.
    void SetStretch(float stretch) { _stretch = stretch; }

private:
    bool IsUpright() const { return _place.xy == 0 && _place.yx == 0; }
    float PixelsPerUnit() const;
    // The point in pixels from the target's upper left corner.
    Vector2 ToPixel(Vector2 point) const;
    // Whether the object or one above it is scaled.
    bool IsScaled() const;
    // The pixels for showing the whole picture in this size.
    const AtlasPart* PartFor(const Picture& picture, Vector2 wholeSize);
    void DrawSliced(const PictureInfo& info, const AtlasPart& picture, Rect place, const Colour& tint);
    // Draws a piece of a picture, in texels from its upper left corner, stretched to a place.
    void DrawPiece(const AtlasPart& picture, Rect piece, Rect place, const Colour& tint);
    static void AddSoftEdges(const AtlasPart& picture, Rect& piece, Rect& place);
    void Add(const Texture& texture, Quad quad);
    void Flush();

    Device& _device;
    Pictures& _pictures;
    GlyphCache& _glyphs;

    Vector2 _targetSize;
    Matrix _place;
    float _viewScale = 1;
    float _opacity = 1;
    float _stretch = 1;
    PixelRect _clip;

    const Texture* _texture = nullptr;
    std::vector<Quad> _quads; // not drawn yet, all from _texture
};

} // namespace Kiln
