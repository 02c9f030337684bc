#pragma once

#include <string>

namespace Quorvel::Tillwick {

// Puts the backend's id of the player into a save.
class CloudPlayerId {
public:
    // Returns the save with the backend's id, or the same text if it isn't a save or has the id already.
    static std::string AlignToKestrun(const std::string& json, const std::string& backendId);
};

} // namespace Quorvel::Tillwick
