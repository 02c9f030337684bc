/*
 * Walks through a text, looks up each unbroken run of word characters as a whole, and copies what
 * lies between the runs. Shape and Unshape share this walk, with opposite maps that Load fills
 * from the same rows.
 */
#include "Tillwick.Game/texts/DevanagariShaping.h"

#include "Kiln/base/Text.h"
#include "Tillwick.Game/config/TSVExtracting.h"

#include <ranges>

namespace Quorvel::Tillwick {

void DevanagariShaping::Load(const TSVTable& rows) {
    Clear();
    for (const TSVRow& row : rows | std::views::drop(1)) {
        if (!TSVExtracting::nonEmpty(row, 0) || !TSVExtracting::nonEmpty(row, 1)) continue;
        _shaped[row[0]] = row[1];
        // If two plain words share a form, the later row wins here, so Unshape returns that word.
        _plain[row[1]] = row[0];
    }
    _isLoaded = true;
}

void DevanagariShaping::Clear() {
    _shaped.clear();
    _plain.clear();
    _isLoaded = false;
}

bool DevanagariShaping::IsWordChar(char32_t character, bool shaped) {
    constexpr char32_t nonJoiner = 0x200C, joiner = 0x200D, dottedCircle = 0x25CC;
    if (character >= 0x0900 && character <= 0x097F) return true;
    if (character == nonJoiner || character == joiner || character == dottedCircle) return true;
    return shaped && character >= 0xE000 && character <= 0xE7FF;
}

std::string DevanagariShaping::Replace(const std::string& text, const Words& words, bool shaped) {
    if (words.empty()) return text;
    std::string result;
    std::size_t wordBegin = 0;
    const auto endWord = [&](std::size_t end) {
        const std::string_view word = std::string_view(text).substr(wordBegin, end - wordBegin);
        // Two separators in a row give an empty word, which adds nothing.
        const auto found = words.find(word);
        result += found == words.end() ? word : found->second;
    };
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t begin = at;
        // NextCharacter moves at past the character, so begin to at spans all bytes of a
        // separator.
        if (IsWordChar(Kiln::NextCharacter(text, at), shaped)) continue;
        endWord(begin);
        result.append(text, begin, at - begin);
        wordBegin = at;
    }
    // The last word has no separator behind it to end it.
    endWord(text.size());
    return result;
}

} // namespace Quorvel::Tillwick
