#pragma once

#include "Kiln/canvas/drawing/DrawList.h"

struct SDL_Window;

namespace Kiln {

// Draws in main memory with the processor: for tests, for pictures, and for windows on machines without a
// usable graphics card. A window is only drawn where it has changed.
class MemoryDevice : public Device {
public:
    explicit MemoryDevice(SDL_Window* window = nullptr);

    std::unique_ptr<Texture> MakeTexture(int width, int height) override;
    void Begin(Texture* target) override;
    void SetClip(const PixelRect& clip) override { _clip = clip; }
    void Draw(const Texture& texture, std::span<const Quad> quads) override;
    Bitmap Read() override;
    void Present() override;

private:
    // The pixels in the clip that the quad may cover.
    PixelRect AreaOf(const Quad& quad) const;
    void Draw(const Bitmap& from, const Quad& quad);
    // Draws what has changed in the window.
    void DrawChanges();

    SDL_Window* _window;
    Bitmap _windowPixels;
    Bitmap* _target = &_windowPixels;
    PixelRect _clip;
    DrawList _ofWindow;
    std::vector<PixelRect> _unshown; // drawn, but not in the window yet
    std::vector<std::uint32_t> _row; // sampled pixels
};

} // namespace Kiln
