#include "Kiln/base/Format.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/NumberText.h"

#include <algorithm>
#include <charconv>

namespace Kiln {

namespace {

// Reads a format from left to right and writes its text.
class Formatter {
public:
    Formatter(std::string_view format, std::span<const FormatValue> values)
        : _format(format), _values(values) {}

    std::string Run() {
        while (_at < _format.size()) {
            const char c = _format[_at++];
            if (c != '{' && c != '}')
                _text += c;
            else if (Take(c))
                _text += c;
            else if (c == '{')
                AddValue();
            else
                Fail("has a lone \"}\"");
        }
        return std::move(_text);
    }

private:
    // Skips the character if it comes next. Returns whether it did.
    bool Take(char c) {
        if (_at >= _format.size() || _format[_at] != c) return false;
        ++_at;
        return true;
    }

    void SkipSpaces() {
        while (Take(' ')) {
        }
    }

    int ReadNumber() {
        int number = 0;
        const char* begin = _format.data() + _at;
        const auto [end, error] = std::from_chars(begin, _format.data() + _format.size(), number);
        if (error != std::errc() || *begin == '-' || number > 1'000'000)
            Fail("has an invalid number in its braces");
        _at += static_cast<std::size_t>(end - begin);
        SkipSpaces();
        return number;
    }

    // Reads the rest of "{index,width:format}" after the opening brace, and adds its value.
    void AddValue() {
        const auto index = static_cast<std::size_t>(ReadNumber());
        int width = 0;
        bool isLeft = false;
        if (Take(',')) {
            SkipSpaces();
            isLeft = Take('-');
            width = ReadNumber();
        }
        std::string_view valueFormat;
        if (Take(':')) {
            valueFormat = _format.substr(_at, _format.find('}', _at) - _at);
            _at += valueFormat.size();
        }
        if (!Take('}')) Fail("has an unclosed brace");
        if (index >= _values.size()) Fail("asks for more values than there are");
        AddPadded(_values[index].Text(valueFormat), width, isLeft);
    }

    void AddPadded(const std::string& text, int width, bool isLeft) {
        const auto length =
            std::ranges::count_if(text, [](char c) { return (c & 0xC0) != 0x80; }); // characters, not bytes
        const std::string spaces(static_cast<std::size_t>(std::max<std::ptrdiff_t>(0, width - length)), ' ');
        _text += isLeft ? text + spaces : spaces + text;
    }

    [[noreturn]] void Fail(const char* fault) const {
        throw FormatError("The format \"" + std::string(_format) + "\" " + fault + ".");
    }

    std::string_view _format;
    std::span<const FormatValue> _values;
    std::size_t _at = 0;
    std::string _text;
};

} // namespace

std::string FormatValue::Text(std::string_view format) const {
    if (const auto* text = std::get_if<std::string>(&_value)) return *text;
    if (const auto* date = std::get_if<DateTime>(&_value)) return date->ToString(format);
    if (const auto* number = std::get_if<std::int64_t>(&_value)) return NumberText(*number, format);
    if (const auto* number = std::get_if<float>(&_value)) return NumberText(*number, format);
    return NumberText(std::get<double>(_value), format);
}

std::string Format(std::string_view format, const std::vector<FormatValue>& values) {
    return FormatSpan(format, values);
}

std::string FormatSpan(std::string_view format, std::span<const FormatValue> values) {
    return Formatter(format, values).Run();
}

} // namespace Kiln
