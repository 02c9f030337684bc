#include "Script.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Text.h"

#include <algorithm>
#include <charconv>
#include <map>
#include <utility>

namespace Driver {

namespace {

// Takes a command apart from the left. Words with spaces stand in quotes.
class Words {
public:
    explicit Words(std::string_view text) : _rest(text) {}

    bool AtEnd() const { return _rest.empty(); }
    std::string Next() {
        if (AtEnd()) throw Kiln::FormatError("something is missing at the end of the line");
        const bool isQuoted = _rest.starts_with('"');
        if (isQuoted) _rest.remove_prefix(1);
        const auto word = _rest.substr(0, _rest.find(isQuoted ? '"' : ' '));
        _rest = Kiln::Trim(_rest.substr(std::min(word.size() + 1, _rest.size())));
        return std::string(word);
    }
    std::string Rest() { return std::string(std::exchange(_rest, {})); }
    double Number() {
        const std::string word = Next();
        double number = 0;
        const auto end = std::from_chars(word.data(), word.data() + word.size(), number).ptr;
        if (end != word.data() + word.size()) throw Kiln::FormatError(word + " is no number");
        return number;
    }
    Kiln::Vector2 Vector() {
        const auto x = static_cast<float>(Number());
        return {x, static_cast<float>(Number())};
    }
    std::vector<std::string> All() {
        std::vector<std::string> words{Next()};
        while (!AtEnd())
            words.push_back(Next());
        return words;
    }

private:
    std::string_view _rest;
};

using Action = void (*)(Player& player, Words& words);

const std::map<std::string, Action, std::less<>> actions = {
    {"wait", [](Player& player, Words& words) { player.Wait(words.Number()); }},
    {"tap", [](Player& player, Words& words) { player.Tap(words.Next()); }},
    {"hold",
     [](Player& player, Words& words) {
         const auto path = words.Next();
         player.Hold(path, words.Number());
     }},
    {"swipe", [](Player& player, Words& words) { player.Swipe(words.All()); }},
    {"drag",
     [](Player& player, Words& words) {
         const auto path = words.Next();
         player.Drag(path, words.Vector());
     }},
    {"type",
     [](Player& player, Words& words) {
         const auto path = words.Next();
         player.Type(path, words.Rest());
     }},
    {"back", [](Player& player, Words&) { player.PressBack(); }},
    {"expect",
     [](Player& player, Words& words) {
         const auto path = words.Next();
         player.Expect(path, words.Rest());
     }},
    {"absent", [](Player& player, Words& words) { player.ExpectAbsent(words.Next()); }},
    {"tree", [](Player& player, Words& words) { player.PrintTree(words.AtEnd() ? "" : words.Next()); }},
    {"size", [](Player& player, Words& words) { player.Resize(words.Vector()); }},
    {"shot", [](Player& player, Words& words) { player.TakePicture(words.Next()); }},
    {"away", [](Player& player, Words& words) { player.Leave(words.Number()); }},
    {"restart", [](Player& player, Words&) { player.Restart(); }},
    {"kill", [](Player& player, Words&) { player.Kill(); }},
};

void PlayCommand(Player& player, std::string_view text) {
    Words words(text);
    const std::string name = words.Next();
    const auto action = actions.find(name);
    if (action == actions.end()) throw Kiln::FormatError("there is no command " + name);
    action->second(player, words);
    if (!words.AtEnd()) throw Kiln::FormatError("too much on the line: " + words.Rest());
}

} // namespace

Script::Script(const std::string& file) : _file(file) {
    int number = 0;
    for (const auto& line : Kiln::Split(Kiln::ReadFile(file), '\n')) {
        ++number;
        const auto text = Kiln::Trim(std::string_view(line).substr(0, line.find('#')));
        if (!text.empty()) _commands.push_back({number, std::string(text)});
    }
    if (_commands.empty()) throw Kiln::FormatError(file + " has no commands");
}

void Script::Play(Player& player, Journey& journey) const {
    for (; journey.command < _commands.size(); ++journey.command) {
        PlayCommand(player, _commands[journey.command].text);
        if (journey.startsAgain) return;
    }
}

std::string Script::PlaceOf(std::size_t command) const {
    const auto& [line, text] = _commands[std::min(command, _commands.size() - 1)];
    return _file + ":" + std::to_string(line) + ": " + text;
}

} // namespace Driver
