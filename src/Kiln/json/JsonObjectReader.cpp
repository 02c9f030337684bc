/*
 * Parses one text by recursive descent, with _position as the shared cursor. Read starts ReadValue
 * at level 0, which picks a method by the first character, and objects and arrays call it again
 * one level deeper. Take and Expect skip blanks themselves, whereas ReadText, ReadNumber and
 * ReadWord need the cursor on their first character. Problems end in Fail, which throws, so no
 * partial result is returned.
 */
#include "Kiln/json/JsonObjectReader.h"

#include "Kiln/base/Error.h"

#include <algorithm>

namespace Kiln {

namespace {

// Far more than any save has, and little enough for every stack.
constexpr int deepestLevel = 100;

// How many backslashes the text ends with.
std::size_t TrailingBackslashes(std::string_view text) {
    const auto last = text.find_last_not_of('\\');
    return last == std::string_view::npos ? text.size() : text.size() - last - 1;
}

} // namespace

JsonObject JsonObjectReader::Read() {
    JsonObject result = ReadValue(0);
    SkipBlanks();
    if (_position < _text.size()) Fail("nothing may follow the value");
    return result;
}

JsonObject JsonObjectReader::ReadValue(int level) {
    if (level > deepestLevel) Fail("it is nested too deeply");
    SkipBlanks();
    // At the end of the text, '\0' leads to the default case without a read past the end.
    const char c = _position < _text.size() ? _text[_position] : '\0';
    switch (c) {
    case '{':
    case '[':
        // A negative depth means no limit. With depth 0 the outermost container is read, but the
        // inner object of {"a":{"b":1}} is at level 1 and stays text. Skipping uses no recursion,
        // so the level limit doesn't count inside it.
        if (_depth >= 0 && level > _depth) return JsonObject::Baked(std::string(SkipContainer()));
        return c == '{' ? ReadObject(level) : ReadArray(level);
    case '"':
        return ReadText();
    case 't':
        return ReadWord("true", true);
    case 'f':
        return ReadWord("false", false);
    case 'n':
        return ReadWord("null", JsonObject());
    default:
        return ReadNumber();
    }
}

JsonObject JsonObjectReader::ReadObject(int level) {
    Expect('{');
    std::vector<JsonObject::Member> members;
    if (!Take('}')) {
        do {
            // ReadText doesn't skip blanks. After a comma it demands a quote, so {"a":1,} is
            // refused.
            SkipBlanks();
            std::string name = ReadText();
            Expect(':');
            members.push_back({std::move(name), ReadValue(level + 1)});
        } while (Take(','));
        Expect('}');
    }
    JsonObject result;
    result._value = std::move(members);
    return result;
}

JsonObject JsonObjectReader::ReadArray(int level) {
    Expect('[');
    std::vector<JsonObject> items;
    if (!Take(']')) {
        do
            items.push_back(ReadValue(level + 1));
        while (Take(','));
        Expect(']');
    }
    JsonObject result;
    result._value = std::move(items);
    return result;
}

// Backslashes have a meaning only right before a quote: an odd number of them makes it part of the text.
// Anywhere else they stand for themselves.
std::string JsonObjectReader::ReadText() {
    if (_position >= _text.size() || _text[_position] != '"') Fail("a text was expected");
    std::string result;
    for (std::size_t begin = _position + 1;;) {
        const auto quote = _text.find('"', begin);
        if (quote == std::string_view::npos) Fail("the text has no end");
        const auto piece = _text.substr(begin, quote - begin);
        const auto backslashes = TrailingBackslashes(piece);
        // Half of the backslashes, rounded up, are dropped. Three leave one and make the quote
        // part of the text; two leave one and end the text.
        result += piece.substr(0, piece.size() - (backslashes + 1) / 2);
        begin = quote + 1;
        if (backslashes % 2 == 0) {
            _position = begin;
            return result;
        }
        result += '"';
    }
}

JsonObject JsonObjectReader::ReadNumber() {
    const auto end = std::min(_text.find_first_not_of("+-.0123456789eE", _position), _text.size());
    JsonObject number = JsonObject::FromNumberText(_text.substr(_position, end - _position));
    if (!number.Is(JsonObject::Type::NUMBER)) Fail("a value was expected");
    // Moved after the check, so that the error names the start of the number.
    _position = end;
    return number;
}

JsonObject JsonObjectReader::ReadWord(std::string_view word, JsonObject value) {
    if (_text.substr(_position, word.size()) != word) Fail("a value was expected");
    _position += word.size();
    return value;
}

std::string_view JsonObjectReader::SkipContainer() {
    const auto begin = _position;
    int open = 0;
    do {
        _position = _text.find_first_of("{}[]\"", _position);
        if (_position == std::string_view::npos) {
            // Brings the cursor back from npos, so that the message names the start of the
            // container.
            _position = begin;
            Fail("it has no end");
        }
        const char c = _text[_position];
        if (c == '"') {
            // Read just to move past it, since brackets inside a text must not be counted. The
            // count is already above 0 here, so the loop goes on.
            ReadText();
            continue;
        }
        open += c == '{' || c == '[' ? 1 : -1;
        ++_position;
    } while (open > 0);
    return _text.substr(begin, _position - begin);
}

void JsonObjectReader::SkipBlanks() {
    // The clamp keeps the cursor within the text, as substr throws for a start beyond its end.
    _position = std::min(_text.find_first_not_of(" \t\r\n", _position), _text.size());
}

// Whether the next character that is no blank is this one; it is taken then.
bool JsonObjectReader::Take(char c) {
    SkipBlanks();
    if (_position >= _text.size() || _text[_position] != c) return false;
    ++_position;
    return true;
}

void JsonObjectReader::Expect(char c) {
    if (!Take(c)) Fail(std::string("\"") + c + "\" was expected");
}

void JsonObjectReader::Fail(const std::string& problem) const {
    throw FormatError("Damaged JSON at character " + std::to_string(_position) + ": " + problem + ".");
}

} // namespace Kiln
