#pragma once

#include "Kiln/json/JsonObject.h"

#include <string>
#include <string_view>

namespace Kiln {

// Reads one text into a JsonObject, in one pass. JsonObject::Parse is the way to call it.
class JsonObjectReader {
public:
    JsonObjectReader(std::string_view text, int depth) : _text(text), _depth(depth) {}

    JsonObject Read();

private:
    JsonObject ReadValue(int level);
    JsonObject ReadObject(int level);
    JsonObject ReadArray(int level);
    std::string ReadText();
    JsonObject ReadNumber();
    JsonObject ReadWord(std::string_view word, JsonObject value);
    // The text of the object or array that begins here, its content unread.
    std::string_view SkipContainer();

    void SkipBlanks();
    bool Take(char c);
    void Expect(char c);
    [[noreturn]] void Fail(const std::string& problem) const;

    std::string_view _text;
    std::size_t _position = 0;
    int _depth;
};

} // namespace Kiln
