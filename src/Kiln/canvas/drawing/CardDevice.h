#pragma once

#include "Kiln/canvas/drawing/Device.h"

#include <SDL_render.h>

#include <vector>

namespace Kiln {

// Draws with the graphics card.
class CardDevice : public Device {
public:
    // Returns null if there is no usable graphics card.
    static std::unique_ptr<CardDevice> For(SDL_Window* window);
    ~CardDevice() override;

    std::unique_ptr<Texture> MakeTexture(int width, int height) override;
    void Begin(Texture* target) override;
    void SetClip(const PixelRect& clip) override;
    void Draw(const Texture& texture, std::span<const Quad> quads) override;
    Bitmap Read() override;
    void Present() override;

private:
    explicit CardDevice(SDL_Renderer* renderer) : _renderer(renderer) {}

    SDL_Renderer* _renderer;
    std::vector<SDL_Vertex> _vertices;
    std::vector<int> _indices;
};

} // namespace Kiln
