#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace Quorvel::Tillwick {

class PlayerData;
class SaveLoad;

// The progress in the cloud.
struct CloudCopy {
    std::string CloudJson;
    std::shared_ptr<const PlayerData> Farm; // what it says; null if it can't be read
    bool IsForcedByServer = false;          // this device must take it

    static CloudCopy Read(const std::string& json, bool isForced, const SaveLoad& saveLoad);
    // By this time copies are told apart.
    std::int64_t LastSaved() const;
};

} // namespace Quorvel::Tillwick
