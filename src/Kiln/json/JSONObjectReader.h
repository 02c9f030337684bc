#pragma once

#include "Kiln/json/JSONObject.h"

#include <string>
#include <string_view>

namespace Kiln {

// Reads one text into a JSONObject, in one pass. JSONObject::Parse is the way to call it.
class JSONObjectReader {
public:
    JSONObjectReader(std::string_view text, int depth) : _text(text), _depth(depth) {}

    JSONObject Read();

private:
    JSONObject ReadValue(int level);
    JSONObject ReadObject(int level);
    JSONObject ReadArray(int level);
    std::string ReadText();
    JSONObject ReadNumber();
    JSONObject ReadWord(std::string_view word, JSONObject value);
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
