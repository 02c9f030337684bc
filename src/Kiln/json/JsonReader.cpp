/*
 * Parses standard JSON or the older form of saves into a Json tree, by recursive descent over the
 * shared cursor _position. ReadValue chooses by the first character, and objects and arrays call
 * it again one level deeper. _isSave decides how quoted texts are decoded and whether repeated
 * names are kept. ReadText, ReadNumber and ReadWord need the cursor on their first character,
 * while Take and Expect skip blanks first. Fail works out line and character from the cursor,
 * which must therefore stand at the place to report.
 */
#include "Kiln/json/JsonReader.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Text.h"
#include "Kiln/json/ExactNumber.h"

#include <algorithm>
#include <charconv>
#include <ranges>
#include <unordered_set>

namespace Kiln {

namespace {

using Members = std::vector<Json::Member>;

// Far more than any content needs, and low enough for the stack of any thread.
constexpr int deepestLevel = 100;

// Of several members with the same name, keeps only the last.
Members WithoutRepeatedNames(Members members) {
    // The views and pointers below refer into members, which must not change while they are in
    // use.
    std::unordered_set<std::string_view> names;
    std::vector<const Json::Member*> kept;
    // Going backwards, the first insertion of a name is its last occurrence. For a:1, b:2, a:3
    // this keeps a:3 and b:2, and the second reversal gives b:2, a:3.
    for (const auto& member : std::views::reverse(members))
        if (names.insert(member.name).second) kept.push_back(&member);
    if (kept.size() == members.size()) return members;

    Members result;
    for (const auto* member : std::views::reverse(kept))
        result.push_back(*member);
    return result;
}

std::string Utf8(char32_t character) {
    if (character < 0x80) return {static_cast<char>(character)};
    const int more = character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
    // The cast keeps the low byte, whose leading ones tell the length. For U+00E9, more is 1:
    // 0xFF00 >> 2 has the low byte 0xC0, the upper bits add 3, and the result is 0xC3. The loop
    // then appends 0xA9.
    std::string text{static_cast<char>(0xFF00 >> (more + 1) | character >> 6 * more)};
    for (int i = more - 1; i >= 0; --i)
        text += static_cast<char>(0x80 | (character >> 6 * i & 0x3F));
    return text;
}

} // namespace

Json JsonReader::Read() {
    Json result = ReadValue(0);
    SkipBlanks();
    if (_position < _text.size()) Fail("nothing may follow the value");
    return result;
}

Json JsonReader::ReadValue(int level) {
    if (level > deepestLevel) Fail("it is nested too deeply");
    SkipBlanks();
    const char c = _position < _text.size() ? _text[_position] : '\0';
    switch (c) {
    case '{':
    case '[':
        // A negative depth sets no limit; with depth 0, containers inside the outermost one stay
        // text.
        if (_depth >= 0 && level > _depth) {
            Json baked;
            baked._value = Json::BakedText{std::string(SkipContainer())};
            return baked;
        }
        return c == '{' ? ReadObject(level) : ReadArray(level);
    case '"':
        return ReadText();
    case 't':
        return ReadWord("true", true);
    case 'f':
        return ReadWord("false", false);
    case 'n':
        return ReadWord("null", Json());
    default:
        return ReadNumber();
    }
}

Json JsonReader::ReadObject(int level) {
    Expect('{');
    Members members;
    if (!Take('}')) {
        do {
            SkipBlanks();
            std::string name = ReadText();
            Expect(':');
            members.push_back({std::move(name), ReadValue(level + 1)});
        } while (Take(','));
        Expect('}');
    }
    Json result;
    result._value = _isSave ? std::move(members) : WithoutRepeatedNames(std::move(members));
    return result;
}

Json JsonReader::ReadArray(int level) {
    Expect('[');
    std::vector<Json> items;
    if (!Take(']')) {
        do
            items.push_back(ReadValue(level + 1));
        while (Take(','));
        Expect(']');
    }
    Json result;
    result._value = std::move(items);
    return result;
}

Json JsonReader::ReadNumber() {
    const auto length =
        std::min(_text.find_first_not_of("+-.0123456789eE", _position), _text.size()) - _position;
    const auto text = _text.substr(_position, length);
    std::int64_t integer = 0;
    const auto whole = std::from_chars(text.data(), text.data() + length, integer);
    Json number = integer;
    // The whole text must be used up: "10" stays an Integer, while "10.0" stops at the point and
    // becomes a Float that keeps its text. Whole numbers beyond the signed 64-bit range also go to
    // ReadExact.
    if (whole.ec != std::errc() || whole.ptr != text.data() + length) {
        const auto value = ReadExact(text);
        if (!value) Fail("a value was expected");
        number._value = Json::FloatValue{*value, std::string(text)};
    }
    // Moved last, so that a failure above names the start of the number.
    _position += length;
    return number;
}

Json JsonReader::ReadWord(std::string_view word, Json value) {
    if (_text.substr(_position, word.size()) != word) Fail("a value was expected");
    _position += word.size();
    return value;
}

std::string JsonReader::ReadText() {
    if (_position >= _text.size() || _text[_position] != '"') Fail("a text was expected");
    if (_isSave) return ReadSavedText();
    std::string result;
    for (++_position;;) {
        const auto begin = _position;
        if (begin == _text.size()) Fail("the text has no end");
        // NextCharacter moves the cursor past the character, so begin is needed to copy its bytes
        // unchanged.
        const char32_t character = NextCharacter(_text, _position);
        // An escaped quote doesn't get here, since ReadEscape takes it along with its backslash.
        if (character == '"') return result;
        if (character < ' ') Fail("control characters must be escaped");
        // Invalid UTF-8 decodes to U+FFFD from one byte; a real U+FFFD has three.
        if (character == 0xFFFD && _position == begin + 1) Fail("the text isn't valid UTF-8");
        if (character == '\\')
            result += ReadEscape();
        else
            result += _text.substr(begin, _position - begin);
    }
}

// In saves, backslashes have a meaning only right before a quote: if their number is odd, the quote is part
// of the text. Anywhere else they are plain characters.
std::string JsonReader::ReadSavedText() {
    std::string result;
    for (std::size_t begin = _position + 1;;) {
        const auto quote = _text.find('"', begin);
        if (quote == std::string_view::npos) Fail("the text has no end");
        const auto piece = _text.substr(begin, quote - begin);
        // If the piece is empty or all backslashes, npos + 1 is 0 and its whole length counts.
        const auto backslashes = piece.size() - (piece.find_last_not_of('\\') + 1);
        // Three backslashes leave one and a quote in the text; two leave one and end it.
        result += piece.substr(0, piece.size() - (backslashes + 1) / 2);
        begin = quote + 1;
        if (backslashes % 2 == 0) {
            _position = begin;
            return result;
        }
        result += '"';
    }
}

std::string JsonReader::ReadEscape() {
    constexpr std::string_view letters = "\"\\/bfnrt", characters = "\"\\/\b\f\n\r\t";
    const char letter = _position < _text.size() ? _text[_position++] : '\0';
    // The two strings run in parallel: 'n' has index 5 in the first, and the line feed has index 5
    // in the second. The '\0' from the end of the text is in neither.
    if (const auto found = letters.find(letter); found != std::string_view::npos) return {characters[found]};
    if (letter != 'u') Fail("there is no such escape");
    const char32_t unit = ReadCodeUnit();
    if (unit < 0xD800 || unit > 0xDFFF) return Utf8(unit);
    // Characters beyond the first 65536 are written as a pair.
    const bool isPair = unit < 0xDC00 && _text.substr(_position, 2) == "\\u";
    if (isPair) _position += 2;
    // A missing second half becomes 0, so the next check covers a lone first half, a second half
    // that comes first and a wrong second half alike.
    const char32_t second = isPair ? ReadCodeUnit() : 0;
    if (second < 0xDC00 || second > 0xDFFF) Fail("half of a surrogate pair is missing");
    // The halves hold ten bits each: D83D and DE00 give 0x10000 + (0x3D << 10) + 0x200 = 0x1F600.
    return Utf8(0x10000 + ((unit - 0xD800) << 10) + (second - 0xDC00));
}

char32_t JsonReader::ReadCodeUnit() {
    const auto digits = _text.substr(_position, 4);
    std::uint32_t unit = 0;
    const auto result = std::from_chars(digits.data(), digits.data() + digits.size(), unit, 16);
    // from_chars stops at the first character that is no digit, so "12G4" ends after two and is
    // refused. Pieces cut short by the end of the text fail by their size.
    if (digits.size() < 4 || result.ptr != digits.data() + 4) Fail("four hexadecimal digits were expected");
    _position += 4;
    return unit;
}

std::string_view JsonReader::SkipContainer() {
    const auto begin = _position;
    int open = 0;
    do {
        _position = _text.find_first_of("{}[]\"", _position);
        if (_position == std::string_view::npos) {
            // Fail needs a real position, so the cursor returns from npos to the opening bracket.
            _position = begin;
            Fail("the object or array has no end");
        }
        const char c = _text[_position];
        if (c == '"') {
            // The text is read by the rules of the current form, so brackets and escaped quotes
            // inside it don't count.
            ReadText();
            continue;
        }
        open += c == '{' || c == '[' ? 1 : -1;
        ++_position;
    } while (open > 0);
    return _text.substr(begin, _position - begin);
}

void JsonReader::SkipBlanks() {
    _position = std::min(_text.find_first_not_of(" \t\r\n", _position), _text.size());
}

// Skips blanks, and then this character. Returns whether it was there.
bool JsonReader::Take(char c) {
    SkipBlanks();
    if (_position >= _text.size() || _text[_position] != c) return false;
    ++_position;
    return true;
}

void JsonReader::Expect(char c) {
    if (!Take(c)) Fail(std::string("\"") + c + "\" was expected");
}

void JsonReader::Fail(const std::string& problem) const {
    const auto before = _text.substr(0, _position);
    const auto line = std::ranges::count(before, '\n') + 1;
    const auto character = _position - (before.rfind('\n') + 1) + 1; // npos + 1 is 0
    throw FormatError("Damaged JSON in line " + std::to_string(line) + " at character " +
                      std::to_string(character) + ": " + problem + ".");
}

} // namespace Kiln
