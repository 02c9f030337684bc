#pragma once

#include <string>

namespace Quorvel::Kestrun {

// The game's id at the backend, and the backend's environment and host for development builds. Read from
// "Kestrun/KestrunProjectSettings.conf" in the game's assets.
struct KestrunProjectSettings {
    std::string GameId;
    std::string ServerEnvironment;
    std::string ServerHost;

    // Raises an ArgumentError if the file, the id or the host is missing.
    static KestrunProjectSettings Resolve();
};

} // namespace Quorvel::Kestrun
