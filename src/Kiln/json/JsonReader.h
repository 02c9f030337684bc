#pragma once

#include "Kiln/json/Json.h"

#include <string>
#include <string_view>

namespace Kiln {

// Parses one text in a single pass. Use it through Json::Parse and Json::ParseSave.
class JsonReader {
public:
    JsonReader(std::string_view text, Json::Form form, int depth)
        : _text(text), _isSave(form == Json::Form::Save), _depth(depth) {}

    Json Read();

private:
    Json ReadValue(int level);
    Json ReadObject(int level);
    Json ReadArray(int level);
    Json ReadNumber();
    Json ReadWord(std::string_view word, Json value);
    std::string ReadText();
    std::string ReadSavedText();
    // Reads an escape, whose backslash has been read. Returns its character as UTF-8.
    std::string ReadEscape();
    char32_t ReadCodeUnit();
    // Skips the object or array that begins here. Returns its text.
    std::string_view SkipContainer();

    void SkipBlanks();
    bool Take(char c);
    void Expect(char c);
    [[noreturn]] void Fail(const std::string& problem) const;

    std::string_view _text;
    std::size_t _position = 0;
    bool _isSave;
    int _depth;
};

} // namespace Kiln
