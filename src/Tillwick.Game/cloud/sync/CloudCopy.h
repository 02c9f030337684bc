#pragma once

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

class PlayerData;

// The progress in the cloud.
struct CloudCopy {
    std::string CloudJson;
    std::shared_ptr<const PlayerData> Farm; // what it says; null if it can't be read
    bool IsForcedByServer = false;          // this device must take it
};

} // namespace Quorvel::Tillwick
