#pragma once

#include "Player.h"
#include "SharedState.h"

#include <optional>
#include <string>

namespace Driver {

// Commands for a player, one a line, from a file or standard input. With standard input, the result of each
// command is printed, and one that fails doesn't end the game.
class Script {
public:
    // "-" means standard input.
    explicit Script(const std::string& file);

    // Plays from the current line until the script ends or the game must restart. Throws if a command from a
    // file fails.
    void Play(Player& player, SharedState& state);

    // For messages: the file with the line and the text of the last command.
    std::string PlaceIn(const SharedState& state) const;

private:
    // Returns the next command, or nothing at the end.
    std::optional<std::string> Next(SharedState& state);

    std::string _file;
    std::string _command; // the last command that this process has read
    bool _isInteractive;
};

} // namespace Driver
