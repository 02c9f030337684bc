#pragma once

#include <algorithm>
#include <string_view>

namespace Quorvel::Tillwick {

// Older versions of the game can't read every text in a save. Texts from outside are checked before they are
// kept.
class SaveStringSafety {
public:
    static constexpr std::string_view UnsafeReason =
        "contains a quote, backslash or control character the save JSON cannot escape";

    static bool IsUnsafe(std::string_view text) {
        return std::ranges::any_of(
            text, [](char c) { return static_cast<unsigned char>(c) < 32 || c == '"' || c == '\\'; });
    }
};

} // namespace Quorvel::Tillwick
