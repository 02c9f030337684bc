#pragma once

#include <string>

namespace Quorvel::Tillwick {

// Keeps the player's id in a save the same as the backend's.
class CloudPlayerId {
public:
    // The save's text with the backend's id in it. A text that is no save, and one that has the id already,
    // stay as they are.
    static std::string AlignToKestrun(const std::string& json, const std::string& backendId);
};

} // namespace Quorvel::Tillwick
