#pragma once

#include "Kiln/canvas/Device.h"

struct SDL_Window;

namespace Kiln {

// Draws in main memory with the processor: for tests, for pictures, and for windows on machines without a
// usable graphics card.
class MemoryDevice : public Device {
public:
    explicit MemoryDevice(SDL_Window* window = nullptr);

    std::unique_ptr<Texture> MakeTexture(int width, int height) override;
    void Begin(Texture* target) override;
    void SetClip(const PixelRect& clip) override { _clip = clip; }
    void Draw(const Texture& texture, std::span<const Quad> quads) override;
    Bitmap Read() override { return *_target; }
    void Present() override;

private:
    void Draw(const Bitmap& from, const Quad& quad);

    SDL_Window* _window;
    Bitmap _windowPixels;
    Bitmap* _target = &_windowPixels;
    PixelRect _clip;
    std::vector<std::uint32_t> _row; // sampled pixels
};

} // namespace Kiln
