#pragma once

#include <string>

namespace Quorvel::Kestrun {

// What the backend knows the game by, and where it runs while the game is being made: the file
// "Kestrun/KestrunProjectSettings.conf" of the game's assets.
struct KestrunProjectSettings {
    std::string GameId;
    std::string ServerEnvironment;
    std::string ServerHost;

    // Raises an ArgumentError when the file or one of its values is missing.
    static KestrunProjectSettings Resolve();
};

} // namespace Quorvel::Kestrun
