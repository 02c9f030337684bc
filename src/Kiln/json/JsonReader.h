#pragma once

#include "Kiln/json/Json.h"

#include <string>
#include <string_view>

namespace Kiln {

// Reads one text into a Json, in one pass. Json::Parse and Json::ParseSave are the ways to call it.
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
    // What the escape that begins here stands for, as UTF-8.
    std::string ReadEscape();
    char32_t ReadCodeUnit();
    // The text of the object or array that begins here, its content unread.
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
