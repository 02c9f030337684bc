#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Kiln {

// The text without white space at its ends.
std::string_view Trim(std::string_view text);

// Whether the texts are equal, ignoring the case of the letters A to Z.
bool EqualsInAnyCase(std::string_view a, std::string_view b);

// The pieces between the separators; a text without any is one piece.
std::vector<std::string> Split(std::string_view text, char separator);

// Returns the UTF-8 character that begins at this byte, and sets "at" to the byte after it. A byte that
// begins no character reads as the replacement character. Accepts most overlong forms, and surrogates.
char32_t NextCharacter(std::string_view text, std::size_t& at);

std::string Join(const std::vector<std::string>& pieces, std::string_view separator);

} // namespace Kiln
