/*
 * Walks the text once from front to back and gathers characters into a span, which ends wherever a
 * tag is accepted. A stack of styles decides what is a tag and gives the next span its look. A
 * rejected tag leaves that stack unchanged.
 */
#include "Kiln/canvas/drawing/RichText.h"

#include "Kiln/objects/ColourText.h"

#include <charconv>

namespace Kiln {

namespace {

std::optional<Colour> ReadColour(std::string_view text) {
    constexpr std::pair<std::string_view, std::string_view> names[] = {
        {"white", "#ffffff"}, {"black", "#000000"},  {"red", "#e0402f"},    {"green", "#3f9b24"},
        {"blue", "#2f7fd6"},  {"yellow", "#ffe27a"}, {"orange", "#f59a23"}, {"grey", "#8a8a8a"},
    };
    for (const auto& [name, colour] : names)
        if (name == text) return ParseColour(colour);
    return ParseColour(text);
}

std::optional<float> ReadSize(std::string_view text) {
    float size = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), size);
    // from_chars stops at the first character it can't use, so the check of the end rejects
    // "40px".
    if (error != std::errc() || end != text.data() + text.size() || size <= 0) return std::nullopt;
    return size;
}

// The text styles of the open tags, the innermost last.
class Looks {
public:
    // Applies a tag, given without its brackets. Returns whether it was one.
    bool Apply(std::string_view tag) {
        if (tag.starts_with("/")) return Close(tag.substr(1));
        const auto equals = tag.find('=');
        std::string_view value = equals == tag.npos ? std::string_view() : tag.substr(equals + 1);
        // The size check keeps a lone quote from counting as both ends.
        if (value.size() > 1 && value.front() == '"' && value.back() == '"')
            value = value.substr(1, value.size() - 2);
        // Starting from the enclosing style makes <b> inside <size=40> bold at size 40.
        TextSpan look = Current();
        const std::string_view name = tag.substr(0, equals);
        if (name == "color" && (look.colour = ReadColour(value))) return Open(name, look);
        if (name == "size" && (look.size = ReadSize(value))) return Open(name, look);
        if (tag == "b") return look.isBold = true, Open(name, look);
        return false;
    }
    TextSpan Current() const { return _open.empty() ? TextSpan() : _open.back().second; }

private:
    bool Open(std::string_view name, const TextSpan& look) {
        _open.emplace_back(name, look);
        return true;
    }
    bool Close(std::string_view name) {
        // Only the innermost tag can close: in "<b><size=40>x</b>" the end tag stays text.
        if (_open.empty() || _open.back().first != name) return false;
        _open.pop_back();
        return true;
    }

    std::vector<std::pair<std::string, TextSpan>> _open;
};

} // namespace

std::vector<TextSpan> ReadRichText(std::string_view text) {
    std::vector<TextSpan> spans;
    Looks looks;
    TextSpan span;
    const auto finish = [&] {
        // The span still has the style from before the tag just applied. Adjacent tags leave no
        // empty span.
        if (!span.text.empty()) spans.push_back(span);
        span = looks.Current();
    };
    while (!text.empty()) {
        const auto end = text.front() == '<' ? text.find('>') : text.npos;
        if (end != text.npos && looks.Apply(text.substr(1, end - 1))) {
            finish();
            text.remove_prefix(end + 1);
            continue;
        }
        // Taking only one character lets "<<b>" yield a "<" and then a tag.
        span.text += text.front();
        text.remove_prefix(1);
    }
    finish();
    return spans;
}

} // namespace Kiln
