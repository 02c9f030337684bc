/*
 * Small helpers that work on bytes and know only ASCII letters and white space, apart from
 * NextCharacter, which decodes UTF-8.
 */
#include "Kiln/base/Text.h"

#include <algorithm>

namespace Kiln {

std::string_view Trim(std::string_view text) {
    constexpr std::string_view spaces = " \t\n\v\f\r";
    const auto begin = std::min(text.find_first_not_of(spaces), text.size());
    // If there is only white space, begin is the size and npos + 1 is 0. The count then wraps to a
    // huge number, but substr stops at the end of the text, so the result is empty.
    return text.substr(begin, text.find_last_not_of(spaces) + 1 - begin);
}

bool EqualsInAnyCase(std::string_view a, std::string_view b) {
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? c + 32 : c; };
    return std::ranges::equal(a, b, {}, lower, lower);
}

std::vector<std::string> Split(std::string_view text, char separator) {
    std::vector<std::string> pieces;
    for (;;) {
        const auto end = text.find(separator);
        pieces.emplace_back(text.substr(0, end));
        if (end == text.npos) return pieces;
        text.remove_prefix(end + 1);
    }
}

char32_t NextCharacter(std::string_view text, std::size_t& at) {
    constexpr char32_t replacement = 0xFFFD;
    const auto first = static_cast<unsigned char>(text[at++]);
    if (first < 0x80) return first;
    const int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
    // On bad input, "at" has moved by one byte only, so the bytes after it are read on their own.
    if (first < 0xC2 || first > 0xF4 || at + static_cast<std::size_t>(more) > text.size()) return replacement;
    // Keeps the bits of the first byte that belong to the character. E2 82 AC gives 2, then 0x82,
    // then 0x20AC.
    char32_t character = first & (0x3F >> more);
    for (int i = 0; i < more; ++i) {
        const auto next = static_cast<unsigned char>(text[at + static_cast<std::size_t>(i)]);
        if ((next & 0xC0) != 0x80) return replacement;
        character = character << 6 | (next & 0x3F);
    }
    at += static_cast<std::size_t>(more);
    return character;
}

std::string Join(const std::vector<std::string>& pieces, std::string_view separator) {
    std::string text;
    for (const auto& piece : pieces) {
        // Compares addresses, not texts, so a later piece equal to the first still gets its
        // separator.
        if (&piece != &pieces.front()) text += separator;
        text += piece;
    }
    return text;
}

} // namespace Kiln
