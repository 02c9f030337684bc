#pragma once

#include "Journey.h"
#include "Player.h"

#include <string>
#include <vector>

namespace Driver {

// What a player does, from a text file with one command a line.
class Script {
public:
    explicit Script(const std::string& file);

    // Goes on with the journey until the script ends or the game has to start again. Throws at the first
    // command that fails.
    void Play(Player& player, Journey& journey) const;

    // For messages: the file and the number of a command's line.
    std::string PlaceOf(std::size_t command) const;

private:
    struct Command {
        int line;
        std::string text;
    };

    std::string _file;
    std::vector<Command> _commands;
};

} // namespace Driver
