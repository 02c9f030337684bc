#pragma once

#include <algorithm>
#include <string_view>

namespace Quorvel::Tillwick {

// Checks texts from outside before they are saved, because older versions of the game can't read all
// characters in a save.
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
