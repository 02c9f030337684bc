/*
 * Draws textured quads through SDL's renderer, with colours premultiplied by alpha throughout. For
 * hands out a device only after the renderer has passed its tests, and MakeTexture relies on their
 * results. Begin chooses and clears the target, SetClip and Draw then act on it, and Read copies
 * back whichever target is current. Textures refer to the renderer, so they must be destroyed
 * before the device is.
 */
#include "Kiln/canvas/drawing/CardDevice.h"

#include "Kiln/base/Error.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <string_view>

namespace Kiln {

namespace {

// The source factor is one because the colours already contain their alpha: half transparent white
// is 0x80808080 and adds 0x80 to each channel. Multiplying by alpha once more would darken soft
// edges.
SDL_BlendMode PremultipliedAlphaBlending() {
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA,
                                      SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE,
                                      SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

// Owns the SDL texture and destroys it. SDL_DestroyRenderer frees the textures that are left, so
// this object mustn't outlive the renderer.
struct CardTexture : Texture {
    CardTexture(SDL_Texture* texture, int width, int height) : Texture(width, height), texture(texture) {}
    ~CardTexture() override { SDL_DestroyTexture(texture); }
    void Write(int x, int y, const Bitmap& from) override {
        // The bitmap is written at its full size, so x and y must leave room for it. Its rows have
        // no padding, hence four bytes per pixel as the pitch.
        const SDL_Rect place{x, y, from.width, from.height};
        SDL_UpdateTexture(texture, &place, from.pixels.data(), from.width * 4);
    }
    SDL_Texture* texture;
};

// Some systems have no card but emulate one with the processor, which is much slower than MemoryDevice.
bool IsRealCard() {
    using GetString = const char* (*)(unsigned name);
    constexpr unsigned rendererName = 0x1F01;
    // Asks the current OpenGL context, so the renderer must have been created before. Where the
    // function or the name is missing, the card counts as real.
    const auto getString = reinterpret_cast<GetString>(SDL_GL_GetProcAddress("glGetString"));
    const char* name = getString ? getString(rendererName) : nullptr;
    return !name || !(std::strstr(name, "llvmpipe") || std::strstr(name, "softpipe"));
}

// Ignores X11 errors while SDL creates the renderer: those of a broken driver would end the game.
SDL_Renderer* MakeRenderer(SDL_Window* window) {
    using Handler = int (*)(void* display, void* error);
    using SetHandler = Handler (*)(Handler);
    // With other video drivers, both pointers stay null and the renderer is created without
    // touching a handler.
    void* library =
        SDL_GetCurrentVideoDriver() == std::string_view("x11") ? SDL_LoadObject("libX11.so.6") : nullptr;
    const auto setHandler =
        library ? reinterpret_cast<SetHandler>(SDL_LoadFunction(library, "XSetErrorHandler")) : nullptr;
    // XSetErrorHandler returns the handler that it replaces, which is kept to be put back
    // afterwards.
    const Handler before = setHandler ? setHandler([](void*, void*) { return 0; }) : nullptr;
    SDL_Renderer* renderer = SDL_CreateRenderer(
        window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC | SDL_RENDERER_TARGETTEXTURE);
    if (setHandler) setHandler(before);
    return renderer;
}

// Whether textures can be as large as the meadow needs in a tall window.
bool TakesLargeTextures(SDL_Renderer* renderer) {
    constexpr int needed = 4096;
    SDL_RendererInfo info;
    return SDL_GetRendererInfo(renderer, &info) == 0 && info.max_texture_width >= needed &&
           info.max_texture_height >= needed;
}

} // namespace

std::unique_ptr<CardDevice> CardDevice::For(SDL_Window* window) {
    SDL_Renderer* renderer = MakeRenderer(window);
    if (!renderer) return nullptr;
    // The device owns the renderer from here on, so that the returns of null below destroy it too.
    std::unique_ptr<CardDevice> device(new CardDevice(renderer));
    if (!IsRealCard() || !TakesLargeTextures(renderer)) return nullptr;
    // SDL can refuse a custom blend mode, depending on the backend. MakeTexture doesn't look at
    // that result, so it is tried out here on a single pixel.
    SDL_Texture* test = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, 1, 1);
    const bool canBlend = test && SDL_SetTextureBlendMode(test, PremultipliedAlphaBlending()) == 0;
    SDL_DestroyTexture(test);
    return canBlend ? std::move(device) : nullptr;
}

CardDevice::~CardDevice() { SDL_DestroyRenderer(_renderer); }

std::unique_ptr<Texture> CardDevice::MakeTexture(int width, int height) {
    // The format matches Bitmap, with alpha in the highest byte. Access as a target lets Begin
    // draw on the texture.
    SDL_Texture* texture =
        SDL_CreateTexture(_renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, width, height);
    if (!texture) throw Error(std::string("A texture can't be created: ") + SDL_GetError());
    SDL_SetTextureBlendMode(texture, PremultipliedAlphaBlending());
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    return std::make_unique<CardTexture>(texture, width, height);
}

void CardDevice::Begin(Texture* target) {
    // The cast requires a texture that a CardDevice has made.
    SDL_SetRenderTarget(_renderer, target ? static_cast<CardTexture*>(target)->texture : nullptr);
    // SDL keeps a clip until it is changed, so an old one could cut off what is drawn next.
    SDL_RenderSetClipRect(_renderer, nullptr);
    SDL_SetRenderDrawColor(_renderer, 0, 0, 0, 0);
    SDL_RenderClear(_renderer);
}

void CardDevice::SetClip(const PixelRect& clip) {
    // Right and bottom are exclusive: left 10 and right 40 give a width of 30.
    const SDL_Rect area{clip.left, clip.top, clip.right - clip.left, clip.bottom - clip.top};
    SDL_RenderSetClipRect(_renderer, &area);
}

// Collects all quads into one call of SDL, in their order, so later ones cover earlier ones. The
// buffers are members so that their memory is reused.
void CardDevice::Draw(const Texture& texture, std::span<const Quad> quads) {
    _vertices.clear();
    _indices.clear();
    // SDL wants texture coordinates from 0 to 1: texel 64 of a texture 256 wide becomes 0.25.
    const Vector2 share{1 / static_cast<float>(texture.width), 1 / static_cast<float>(texture.height)};
    for (const Quad& quad : quads) {
        const auto byte = [](float value) {
            return static_cast<Uint8>(std::lround(std::clamp(value, 0.0F, 1.0F) * 255));
        };
        const Colour& tint = quad.tint;
        // Premultiplied like the texels: red 1 with alpha 0.5 gives 128 for both.
        const SDL_Color colour{byte(tint.r * tint.a), byte(tint.g * tint.a), byte(tint.b * tint.a),
                               byte(tint.a)};
        const int first = static_cast<int>(_vertices.size());
        const auto add = [&](Vector2 place, Vector2 texel) {
            texel = texel * share;
            _vertices.push_back({{place.x, place.y}, colour, {texel.x, texel.y}});
        };
        const Vector2 from = quad.texels.min, to = quad.texels.Max();
        add(quad.corner, from);
        add(quad.corner + quad.right, {to.x, from.y});
        add(quad.corner + quad.right + quad.down, to);
        add(quad.corner + quad.down, {from.x, to.y});
        // Two triangles share the diagonal from corner 0 to corner 2. For the second quad first is
        // 4, which gives 4, 5, 6, 4, 6, 7.
        for (const int corner : {0, 1, 2, 0, 2, 3})
            _indices.push_back(first + corner);
    }
    SDL_RenderGeometry(_renderer, static_cast<const CardTexture&>(texture).texture, _vertices.data(),
                       static_cast<int>(_vertices.size()), _indices.data(),
                       static_cast<int>(_indices.size()));
}

// For the window, this must come before Present, after which SDL doesn't guarantee the old pixels.
Bitmap CardDevice::Read() {
    SDL_Texture* target = SDL_GetRenderTarget(_renderer);
    int width = 0, height = 0;
    target ? SDL_QueryTexture(target, nullptr, nullptr, &width, &height)
           : SDL_GetRendererOutputSize(_renderer, &width, &height);
    Bitmap bitmap(width, height);
    SDL_RenderReadPixels(_renderer, nullptr, SDL_PIXELFORMAT_ARGB8888, bitmap.pixels.data(), width * 4);
    return bitmap;
}

void CardDevice::Present() { SDL_RenderPresent(_renderer); }

} // namespace Kiln
