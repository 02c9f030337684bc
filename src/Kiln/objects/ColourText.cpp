/*
 * Turns a hex colour into four floats from 0 to 1, or into nothing if the length, the # or a digit
 * is wrong.
 */
#include "Kiln/objects/ColourText.h"

#include <charconv>
#include <cstdint>

namespace Kiln {

std::optional<Colour> ParseColour(std::string_view text) {
    const bool hasOpacity = text.size() == 9;
    std::uint32_t bits = 0;
    const auto* end = text.data() + text.size();
    if ((text.size() != 7 && !hasOpacity) || text[0] != '#' ||
        std::from_chars(text.data() + 1, end, bits, 16).ptr != end)
        return std::nullopt;
    // Without an opacity the colour becomes opaque: #FF8000 gives FF8000FF, and part(16) is then
    // 128 / 255, about 0.5.
    if (!hasOpacity) bits = bits << 8 | 0xFF;
    const auto part = [bits](int shift) { return static_cast<float>(bits >> shift & 0xFF) / 255.0F; };
    return Colour{part(24), part(16), part(8), part(0)};
}

} // namespace Kiln
