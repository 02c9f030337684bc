#pragma once

#include "Kiln/objects/Vector.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Kiln {

// A piece of text that looks the same throughout.
struct TextSpan {
    std::string text;
    std::optional<Colour> colour; // without one, that of the whole text
    std::optional<float> size;
    bool isBold = false;
};

// Splits a text at its tags: <color=orange>, <color=#ffcc00>, <size=40>, <b>, each up to its end tag such as
// </color>. Anything else in brackets stays text.
std::vector<TextSpan> ReadRichText(std::string_view text);

} // namespace Kiln
