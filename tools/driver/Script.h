#pragma once

#include "Journey.h"
#include "Player.h"

#include <optional>
#include <string>

namespace Driver {

// What a player does, one command a line: from a file, or from standard input, as somebody decides it. Then
// each command is answered, and one that fails doesn't end the game.
class Script {
public:
    // "-" is standard input.
    explicit Script(const std::string& file);

    // Goes on with the journey until the script ends or the game has to start again. A command of a file that
    // fails ends it with an error.
    void Play(Player& player, Journey& journey);

    // For messages: the file with the line and the text of the last command.
    std::string PlaceIn(const Journey& journey) const;

private:
    // The next command, or nothing at the end.
    std::optional<std::string> Next(Journey& journey);

    std::string _file;
    std::string _command; // the last one of this process
    bool _isAnswered;
};

} // namespace Driver
