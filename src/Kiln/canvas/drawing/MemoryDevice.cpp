/*
 * Blends textured quads into bitmaps, row by row and two pixels at a time. Quads for a texture are
 * drawn at once, while those for the window are recorded until DrawChanges draws them inside the
 * rectangles that the list reports as changed. Present then copies these rectangles to the
 * window's surface. Both ways end in the private Draw, which finds the pixels of each row inside
 * the quad and copies or samples them. Begin resets the clip, so SetClip has to come after it.
 * Colours are premultiplied by their alpha throughout.
 */
#include "Kiln/canvas/drawing/MemoryDevice.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <string_view>
#include <utility>

namespace Kiln {

namespace {

// A unique number for each state of each texture.
std::uint64_t NewVersion() {
    // Shared by all textures, so a new one at the address of an old one still differs in its
    // version.
    static std::uint64_t last = 0;
    return ++last;
}

struct MemoryTexture : Texture {
    MemoryTexture(int width, int height) : Texture(width, height), bitmap(width, height) {}
    // Nothing is cut off here: the rectangle must lie inside the bitmap.
    void Write(int x, int y, const Bitmap& from) override {
        version = NewVersion();
        for (int row = 0; row < from.height; ++row)
            std::copy_n(&from.pixels[static_cast<std::size_t>(row * from.width)], from.width,
                        &bitmap.At(x, y + row));
    }
    Bitmap bitmap;
    std::uint64_t version = NewVersion();
};

// Vector types for handling the colours of two pixels at once.
using TwoPixels = std::uint8_t __attribute__((vector_size(8)));
using TwoPixelWords = std::uint16_t __attribute__((vector_size(16)));

TwoPixelWords Load(const std::uint32_t* pixels) {
    TwoPixels bytes;
    // Unlike a cast, copying also works from addresses that aren't multiples of eight.
    std::memcpy(&bytes, pixels, sizeof bytes);
    return __builtin_convertvector(bytes, TwoPixelWords);
}

// A count of 1 writes just the first pixel, so that nothing behind the end of a row is touched.
void Store(std::uint32_t* pixels, TwoPixelWords words, std::size_t count = 2) {
    const auto bytes = __builtin_convertvector(words, TwoPixels);
    std::memcpy(pixels, &bytes, count * sizeof *pixels);
}

// Divides products of two bytes by 255.
TwoPixelWords Divide255(TwoPixelWords products) {
    // Rounds to the nearest. The largest product, 65025, becomes 65153, then 65407, which still
    // fits in 16 bits, and ends as 255.
    products += 128;
    return (products + (products >> 8)) >> 8;
}

TwoPixelWords TintWords(const Colour& tint) {
    const auto byte = [](float share) {
        return static_cast<std::uint16_t>(std::lround(std::clamp(share, 0.0F, 1.0F) * 255));
    };
    // Premultiplied like the pixels: white at half opacity gives 128 in all four places.
    const std::uint16_t b = byte(tint.b * tint.a), g = byte(tint.g * tint.a), r = byte(tint.r * tint.a);
    const std::uint16_t a = byte(tint.a);
    return {b, g, r, a, b, g, r, a};
}

// The front must be premultiplied, which keeps sums within a byte: 100 with alpha 128 over 200
// gives 100 + 200 * 127 / 255, about 200.
TwoPixelWords Over(TwoPixelWords front, TwoPixelWords back) {
    const TwoPixelWords alpha = __builtin_shufflevector(front, front, 3, 3, 3, 3, 7, 7, 7, 7);
    return front + Divide255(back * (255 - alpha));
}

// Lays a row of pixels over another one.
void BlendRow(std::uint32_t* to, const std::uint32_t* from, int count, const Colour& tint) {
    constexpr std::uint32_t opaque = 0xFF000000;
    const bool isTinted = tint != Colour();
    const TwoPixelWords factors = TintWords(tint);
    const auto mix = [&](const std::uint32_t* front, const std::uint32_t* back) {
        const TwoPixelWords pixels = Load(front);
        return Over(isTinted ? Divide255(pixels * factors) : pixels, Load(back));
    };
    int i = 0;
    for (; i + 1 < count; i += 2) {
        if (((from[i] | from[i + 1]) & opaque) == 0) continue;
        // The top byte of the combined value is 255 only if both pixels are opaque. Tinted pixels
        // are mixed even then, as the tint may be transparent.
        if (!isTinted && (from[i] & from[i + 1]) >= opaque) {
            std::memcpy(to + i, from + i, 8);
        } else {
            Store(to + i, mix(from + i, to + i));
        }
    }
    if (i == count) return;
    // The last pixel of an odd count is paired with a zero, because Load would read past the end
    // of both rows.
    const std::uint32_t lastFrom[2] = {from[i]}, lastTo[2] = {to[i]};
    Store(to + i, mix(lastFrom, lastTo), 1);
}

// A place in a texture, in 65536ths of a texel.
constexpr float fixedOne = 65536;
// The whole texels take the upper 16 bits, so places must stay below 32768.
struct FixedPoint {
    FixedPoint(float x, float y)
        : x(static_cast<std::int32_t>(std::lround(x * fixedOne))),
          y(static_cast<std::int32_t>(std::lround(y * fixedOne))) {}
    std::int32_t x, y;
};

// Reads pixels along a line through the texture, each mixed from the four texels around its place.
void SampleRow(std::uint32_t* to, const Bitmap& from, int count, FixedPoint at, FixedPoint step) {
    for (int i = 0; i < count; ++i, at.x += step.x, at.y += step.y) {
        // Shifting rounds down, even below zero. The texels to the right and in the row below are
        // read too, so they must exist even where their share is zero.
        const std::uint32_t* texel =
            &from.pixels[static_cast<std::size_t>((at.y >> 16) * from.width + (at.x >> 16))];
        const TwoPixelWords upper = Load(texel);
        const TwoPixelWords lower = Load(texel + from.width);
        // The top eight bits of the fraction become shares of 256: 1.25 texels are 81920, so
        // across is 64 and left is 192. As the shares add up to 256, no sum exceeds 255 * 256,
        // which fits in 16 bits.
        const auto down = static_cast<std::uint16_t>(at.y >> 8 & 255);
        const auto across = static_cast<std::uint16_t>(at.x >> 8 & 255);
        const auto left = static_cast<std::uint16_t>(256 - across);
        const TwoPixelWords column = (upper * static_cast<std::uint16_t>(256 - down) + lower * down) >> 8;
        const TwoPixelWords shares{left, left, left, left, across, across, across, across};
        const TwoPixelWords parts = column * shares;
        // Brings the right column's part under the left one's, so that one addition joins them in
        // the first pixel.
        const TwoPixelWords swapped = __builtin_shufflevector(parts, parts, 4, 5, 6, 7, 0, 1, 2, 3);
        Store(to + i, (parts + swapped) >> 8, 1);
    }
}

bool IsWhole(Vector2 point) { return point.x == std::floor(point.x) && point.y == std::floor(point.y); }

// Narrows a range of x to where atZero + growth * x lies between 0 and 1.
void Narrow(float& from, float& to, float atZero, float growth) {
    if (growth == 0) {
        // A constant outside the range rules out the whole row, so the range becomes empty.
        if (atZero < 0 || atZero >= 1) to = from;
        return;
    }
    // The value is 0 at a and 1 at b, which swap sides when it falls. From -0.5, growing by 0.25,
    // they are 2 and 6.
    const float a = -atZero / growth, b = (1 - atZero) / growth;
    from = std::max(from, std::min(a, b));
    to = std::min(to, std::max(a, b));
}

} // namespace

MemoryDevice::MemoryDevice(SDL_Window* window) : _window(window) {
    // Lets SDL copy pixels straight to the window, except on Wayland, where it needs a renderer.
    const char* system = SDL_GetCurrentVideoDriver();
    // The name is null while no video driver is running, and a string_view can't be made from
    // null.
    const bool isWayland = system && std::string_view(system) == "wayland";
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, isWayland ? "1" : "0");
}

std::unique_ptr<Texture> MemoryDevice::MakeTexture(int width, int height) {
    return std::make_unique<MemoryTexture>(width, height);
}

void MemoryDevice::Begin(Texture* target) {
    if (target) {
        auto& texture = static_cast<MemoryTexture&>(*target);
        texture.version = NewVersion();
        _target = &texture.bitmap;
        std::ranges::fill(_target->pixels, 0);
    } else {
        int width = 1, height = 1;
        if (_window) SDL_GetWindowSizeInPixels(_window, &width, &height);
        // Pixels of the same size are kept, because DrawChanges renews only parts of them.
        if (_windowPixels.width != width || _windowPixels.height != height)
            _windowPixels = Bitmap(width, height);
        _target = &_windowPixels;
        _ofWindow.Clear();
    }
    _clip = {0, 0, _target->width, _target->height};
}

void MemoryDevice::Draw(const Texture& texture, std::span<const Quad> quads) {
    const auto& from = static_cast<const MemoryTexture&>(texture);
    for (const Quad& quad : quads) {
        // The area preserves the present clip. The bitmap is read through its address in
        // DrawChanges, so the texture must live until then.
        if (_target == &_windowPixels)
            _ofWindow.Add({&from.bitmap, quad, AreaOf(quad)}, from.version);
        else
            Draw(from.bitmap, quad);
    }
}

PixelRect MemoryDevice::AreaOf(const Quad& quad) const {
    const Vector2 far = quad.corner + quad.right + quad.down;
    const auto [left, right] =
        std::minmax({quad.corner.x, quad.corner.x + quad.right.x, quad.corner.x + quad.down.x, far.x});
    const auto [top, bottom] =
        std::minmax({quad.corner.y, quad.corner.y + quad.right.y, quad.corner.y + quad.down.y, far.y});
    // A pixel counts if its centre is inside: edges at 2.5 and 5.5 give pixels 2 to 4, and 5 goes
    // to the neighbour that starts there. Quads with a common edge thus neither overlap nor leave
    // a gap.
    const auto pixel = [](float place) { return static_cast<int>(std::ceil(place - 0.5F)); };
    return Common(_clip, {pixel(left), pixel(top), pixel(right), pixel(bottom)});
}

void MemoryDevice::DrawChanges() {
    const PixelRect clip = _clip;
    for (const PixelRect& change : _ofWindow.TakeChanges(_windowPixels.width, _windowPixels.height)) {
        for (const auto& [from, quad, area] : _ofWindow.Commands()) {
            // Draw takes its limits from _clip, so it is borrowed for each command and put back at
            // the end.
            _clip = Common(area, change);
            if (_clip.left < _clip.right && _clip.top < _clip.bottom) Draw(*from, quad);
        }
        _unshown.push_back(change);
    }
    _clip = clip;
}

Bitmap MemoryDevice::Read() {
    // Recorded quads aren't in the pixels before this.
    if (_target == &_windowPixels) DrawChanges();
    return *_target;
}

void MemoryDevice::Draw(const Bitmap& from, const Quad& quad) {
    const float area = quad.right.x * quad.down.y - quad.right.y * quad.down.x;
    // A flat quad covers nothing and would divide by zero below. A mirrored one has a negative
    // area, whose sign cancels out.
    if (area == 0) return;
    const auto [left, firstRow, right, lastRow] = AreaOf(quad);
    // How the position in the quad changes from one pixel to the next, to the right and downwards: x as a
    // share of the quad's upper edge, y as a share of its left edge.
    const Vector2 perX = Vector2{quad.down.y, -quad.right.y} * (1 / area);
    const Vector2 perY = Vector2{-quad.down.x, quad.right.x} * (1 / area);
    const Vector2 step = perX * quad.texels.size;
    const bool isCopy = quad.right == Vector2{quad.texels.size.x, 0} &&
                        quad.down == Vector2{0, quad.texels.size.y} && IsWhole(quad.corner) &&
                        IsWhole(quad.texels.min);

    for (int y = firstRow; y < lastRow; ++y) {
        const Vector2 offset = Vector2{0.5F, static_cast<float>(y) + 0.5F} - quad.corner;
        const Vector2 atZero = perX * offset.x + perY * offset.y;
        // AreaOf gives the box around the quad. For a turned one, each row is cut further to where
        // both shares lie between 0 and 1.
        float begin = static_cast<float>(left), end = static_cast<float>(right);
        Narrow(begin, end, atZero.x, perX.x);
        Narrow(begin, end, atZero.y, perX.y);
        const int first = static_cast<int>(std::ceil(begin));
        const int count = static_cast<int>(std::ceil(end)) - first;
        if (count <= 0) continue;

        // With the corner at 3 and texels from 10, pixel 3 has its centre at texel 10.5. Copying
        // cuts this to 10, which leaves half a texel for rounding errors.
        const Vector2 texel =
            quad.texels.min + (atZero + perX * static_cast<float>(first)) * quad.texels.size;
        std::uint32_t* to = &_target->At(first, y);
        if (isCopy) {
            BlendRow(to,
                     &from.pixels[static_cast<std::size_t>(static_cast<int>(texel.y) * from.width +
                                                           static_cast<int>(texel.x))],
                     count, quad.tint);
            continue;
        }
        if (_row.size() < static_cast<std::size_t>(count)) _row.resize(static_cast<std::size_t>(count));
        // Colours belong to the centres of texels: without the half, 10.5 would mix texels 10 and
        // 11 instead of showing 10 alone.
        SampleRow(_row.data(), from, count, {texel.x - 0.5F, texel.y - 0.5F}, {step.x, step.y});
        BlendRow(to, _row.data(), count, quad.tint);
    }
}

void MemoryDevice::Present() {
    DrawChanges();
    SDL_Surface* surface = SDL_GetWindowSurface(_window);
    // _unshown is kept, so the next call can still copy these changes.
    if (!surface) return;
    const PixelRect all{0, 0, std::min(surface->w, _windowPixels.width),
                        std::min(surface->h, _windowPixels.height)};
    // The mark in userdata is missing from a surface that SDL has made anew, for example after a
    // change of size.
    if (std::exchange(surface->userdata, this) != this) _unshown = {all}; // a new surface is empty
    for (const PixelRect& each : std::exchange(_unshown, {})) {
        // Rectangles may be left from a larger window, so they are cut to what both sides have.
        const auto [left, top, right, bottom] = Common(each, all);
        if (left >= right || top >= bottom) continue;
        auto* to = static_cast<std::uint8_t*>(surface->pixels) + top * surface->pitch +
                   left * surface->format->BytesPerPixel;
        SDL_ConvertPixels(right - left, bottom - top, SDL_PIXELFORMAT_ARGB8888, &_windowPixels.At(left, top),
                          _windowPixels.width * 4, surface->format->format, to, surface->pitch);
    }
    SDL_UpdateWindowSurface(_window);
}

} // namespace Kiln
