#include "Kiln/base/EnumText.h"

#include <algorithm>
#include <charconv>

namespace Kiln::Detail {

// The text ends in "Values = <Game::Season::Spring, (Game::Season)1, ...>]". A number after a type in
// brackets is a value without a name.
std::vector<std::string> ReadEnumNames(std::string_view functionText) {
    constexpr std::string_view mark = "Values = <";
    std::vector<std::string> names(1);
    int depth = 0; // of nested brackets, which may contain commas
    for (const char c : functionText.substr(functionText.find(mark) + mark.size())) {
        auto& name = names.back();
        if (c == '>' && depth == 0) break;
        if (c == ',' && depth == 0)
            names.emplace_back();
        else if (c != ' ')
            name += c;
        if (c == '<' || c == '(') ++depth;
        if (c == '>' || c == ')') --depth;
    }
    for (auto& name : names) {
        const auto scope = name.rfind("::");
        if (scope != name.npos) name.erase(0, scope + 2);
        if (name.find(')') != name.npos) name.clear();
    }
    return names;
}

std::string EnumText(long long value, const std::vector<std::string>& names) {
    const auto index = value - firstEnumValue;
    const bool hasName =
        index >= 0 && index < enumValueCount && !names[static_cast<std::size_t>(index)].empty();
    return hasName ? names[static_cast<std::size_t>(index)] : std::to_string(value);
}

int ParseEnum(std::string_view text, const std::vector<std::string>& names, const std::string& type) {
    const auto name = std::ranges::find(names, text);
    if (!text.empty() && name != names.end()) return static_cast<int>(name - names.begin()) + firstEnumValue;
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error == std::errc() && end == text.data() + text.size()) return number;
    throw ArgumentError("\"" + std::string(text) + "\" isn't a value of " + type + ".");
}

} // namespace Kiln::Detail
