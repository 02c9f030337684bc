/*
 * Turns lines of text into calls of a Player. Script::Next delivers a line without its comment,
 * PlayCommand looks up the first word in a table of actions, and the action takes its arguments
 * from the remaining Words. Whether the script is a file or not, it is read through standard
 * input, whose position is shared by the driver and the processes it forks. Together with the line
 * number in SharedState, this lets a new process go on right after the command that restarted the
 * game.
 */
#include "Script.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Text.h"

#include <algorithm>
#include <cerrno>
#include <charconv>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <iostream>
#include <map>
#include <ranges>
#include <unistd.h>
#include <utility>

namespace Driver {

namespace {

// Reads the words of a command from left to right. Words with spaces are in quotes.
class Words {
public:
    // Keeps a view, so the text must outlive this object. It must also be trimmed, as Script::Next
    // does: a leading space would make the first word empty.
    explicit Words(std::string_view text) : _rest(text) {}

    bool AtEnd() const { return _rest.empty(); }
    std::string Next() {
        if (AtEnd()) throw Kiln::FormatError("something is missing at the end of the line");
        const bool isQuoted = _rest.starts_with('"');
        if (isQuoted) _rest.remove_prefix(1);
        // Takes the text up to the closing quote or the next space, or to the end if there is
        // none. From "big barn" 3 with its quotes, this returns big barn and leaves 3. The min
        // keeps the step over the delimiter within the text when the word is the last one.
        const auto word = _rest.substr(0, _rest.find(isQuoted ? '"' : ' '));
        _rest = Kiln::Trim(_rest.substr(std::min(word.size() + 1, _rest.size())));
        return std::string(word);
    }
    // Takes what is left as it stands, quotes included, and may return an empty text. Afterwards
    // AtEnd is true, so PlayCommand finds nothing left over.
    std::string Rest() { return std::string(std::exchange(_rest, {})); }
    double Number() {
        const std::string word = Next();
        double number = 0;
        const auto end = std::from_chars(word.data(), word.data() + word.size(), number).ptr;
        // The whole word must be used up: "5" and "-0.5" pass, but "5s" stops at the s and throws.
        if (end != word.data() + word.size()) throw Kiln::FormatError(word + " isn't a number");
        return number;
    }
    Kiln::Vector2 Vector() {
        const auto x = static_cast<float>(Number());
        return {x, static_cast<float>(Number())};
    }
    std::vector<std::string> All() {
        // The first word is required, so the list is never empty.
        std::vector<std::string> words{Next()};
        while (!AtEnd())
            words.push_back(Next());
        return words;
    }

private:
    std::string_view _rest;
};

// Throws unless exactly this many lines of a file in the data folder contain the text.
void ExpectLines(int count, const std::string& file, const std::string& text) {
    const auto path = Kiln::ApplicationFacts::Current().dataPath + "/" + file;
    // A file that doesn't exist counts as one without lines, so expecting 0 lines succeeds before
    // the game has written it.
    const auto lines =
        std::filesystem::exists(path) ? Kiln::Split(Kiln::ReadFile(path), '\n') : std::vector<std::string>();
    // Counts lines, not occurrences: a line that contains the text twice counts once.
    const auto found = std::ranges::count_if(
        lines, [&](const std::string& line) { return line.find(text) != std::string::npos; });
    if (found != count) throw Kiln::Error(file + " has " + std::to_string(found) + " of these lines");
}

using Action = void (*)(Player& player, Words& words);

// Sorted by name, which is also the order in which the error for an unknown command lists them.
// The lambdas capture nothing, as they must to become plain function pointers.
const std::map<std::string, Action, std::less<>> actions = {
    {"wait", [](Player& player, Words& words) { player.Wait(words.Number()); }},
    {"tap", [](Player& player, Words& words) { player.Tap(words.Next()); }},
    {"hold",
     [](Player& player, Words& words) {
         // Read in a statement of its own, because C++ doesn't fix the order in which arguments of
         // a call are evaluated. The other actions that take several values do the same.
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
    {"give", [](Player& player, Words& words) { player.Give(words.Next()); }},
    {"back", [](Player& player, Words&) { player.PressBack(); }},
    {"fidget",
     [](Player& player, Words& words) {
         const auto seed = static_cast<int>(words.Number());
         player.Fidget(seed, static_cast<int>(words.Number()));
     }},
    {"ads", [](Player& player, Words& words) { player.SetAdTrouble(words.Next()); }},
    {"bundles", [](Player& player, Words& words) { player.SetBundleTrouble(words.Next()); }},
    {"debug", [](Player& player, Words&) { player.OpenDebugMenu(); }},
    {"screens", [](Player& player, Words& words) { player.ShowScreens(words.AtEnd() ? "" : words.Next()); }},
    {"campaigns", [](Player& player, Words&) { player.PrintCampaigns(); }},
    {"messages", [](Player& player, Words&) { player.PrintMessages(); }},
    {"interstitials",
     [](Player& player, Words& words) { player.PrintInterstitials(words.AtEnd() ? "" : words.Next()); }},
    {"survey", [](Player& player, Words&) { player.PrintSurvey(); }},
    {"consents", [](Player& player, Words& words) { player.SetConsentTrouble(words.Next()); }},
    {"web", [](Player& player, Words& words) { player.SetPageTrouble(words.Next()); }},
    {"backend", [](Player& player, Words& words) { player.TellBackend(words.Rest()); }},
    {"network", [](Player& player, Words& words) { player.SwitchNetwork(words.Next()); }},
    {"buy", [](Player& player, Words& words) { player.Buy(words.Next()); }},
    {"offer", [](Player& player, Words& words) { player.Offer(words.Next()); }},
    {"store", [](Player& player, Words& words) { player.SetStoreTrouble(words.Next()); }},
    {"expect",
     [](Player& player, Words& words) {
         const auto path = words.Next();
         player.Expect(path, words.Rest());
     }},
    {"lines",
     [](Player&, Words& words) {
         const auto count = static_cast<int>(words.Number());
         const auto file = words.Next();
         ExpectLines(count, file, words.Rest());
     }},
    {"absent", [](Player& player, Words& words) { player.ExpectAbsent(words.Next()); }},
    {"tree", [](Player& player, Words& words) { player.PrintTree(words.AtEnd() ? "" : words.Next()); }},
    {"size", [](Player& player, Words& words) { player.Resize(words.Vector()); }},
    {"shot", [](Player& player, Words& words) { player.TakePicture(words.Next()); }},
    {"record", [](Player& player, Words& words) { player.Record(words.Next()); }},
    {"save", [](Player& player, Words& words) { player.WriteSave(words.Next()); }},
    {"clock", [](Player& player, Words& words) { player.ShiftClock(words.Number()); }},
    {"zone", [](Player& player, Words& words) { player.TravelTo(words.Number()); }},
    {"away", [](Player& player, Words& words) { player.Leave(words.Number()); }},
    {"sleep", [](Player& player, Words& words) { player.Sleep(words.Number()); }},
    {"restart", [](Player& player, Words&) { player.Restart(); }},
    {"kill", [](Player& player, Words&) { player.Kill(); }},
};

void PlayCommand(Player& player, std::string_view text) {
    Words words(text);
    const std::string name = words.Next();
    const auto action = actions.find(name);
    if (action == actions.end()) {
        const auto names = std::views::keys(actions);
        throw Kiln::FormatError("there is no command " + name + ", only " +
                                Kiln::Join({names.begin(), names.end()}, ", "));
    }
    action->second(player, words);
    // Comes after the action, since only the action knows how many words it takes. So "back 3"
    // presses the key and then fails.
    if (!words.AtEnd()) throw Kiln::FormatError("too much on the line: " + words.Rest());
}

// Ends a command's output with a line that "tree" never prints, because no object has such a name.
void EndOutput(const char* outcome) { std::printf("[%s]\n", outcome); }

} // namespace

// Runs in the driver before the first fork, so the game's processes inherit these streams.
Script::Script(const std::string& file) : _file(file), _isInteractive(file == "-") {
    if (_isInteractive) {
        // Sends each line at once, even into a pipe, so that whoever waits for the answer to a
        // command gets it.
        std::setvbuf(stdout, nullptr, _IOLBF, 0);
        dup2(STDOUT_FILENO, STDERR_FILENO); // includes the game's log in the output
    } else if (!std::freopen(file.c_str(), "r", stdin)) {
        throw Kiln::IOError(file + " can't be read: " + std::strerror(errno));
    }
    // After a restart, a new process continues the script. Without a buffer, the old one has read no further
    // than it has played.
    std::setvbuf(stdin, nullptr, _IONBF, 0);
}

void Script::Play(Player& player, SharedState& state) {
    if (_isInteractive) EndOutput("ok"); // the game has started, or started again
    while (const auto command = Next(state)) {
        try {
            PlayCommand(player, *command);
            // Leaves without an answer. The next process gives it with the "ok" at its start, so a
            // restart is answered once, when the game is back.
            if (state.startsAgain) return;
            if (_isInteractive) EndOutput("ok");
        } catch (const std::exception& error) {
            if (!_isInteractive) throw;
            // The game plays on, but the driver's exit status will be 1.
            state.hasFailed = true;
            std::printf("%s\n", error.what());
            EndOutput("failed");
        }
    }
    // The line number outlives a restart, so a process that finds nothing left after a final
    // "restart" doesn't throw here.
    if (!_isInteractive && state.line == 0) throw Kiln::FormatError("there are no commands");
}

// Gives, for example, farm.txt:12: wait 5. The driver reads no commands itself, so when it reports
// a crash, the text is missing and just the file and the line appear.
std::string Script::PlaceIn(const SharedState& state) const {
    return _file + ":" + std::to_string(state.line) + (_command.empty() ? "" : ": " + _command);
}

std::optional<std::string> Script::Next(SharedState& state) {
    // Relies on std::cin staying synchronized with stdio, as it is by default. With a buffer of
    // its own, it would read ahead, and those lines would be lost at a restart.
    for (std::string line; std::getline(std::cin, line);) {
        ++state.line;
        // A # starts a comment anywhere, even within quotes: "wait 5 # rain" becomes "wait 5".
        // Lines left empty are skipped but have been counted, so the numbers match those in an
        // editor.
        _command = Kiln::Trim(std::string_view(line).substr(0, line.find('#')));
        if (!_command.empty()) return _command;
    }
    return std::nullopt;
}

} // namespace Driver
