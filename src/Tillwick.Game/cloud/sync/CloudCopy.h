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
    std::shared_ptr<const PlayerData> Farm; // the parsed CloudJson; null if it can't be read
    bool IsForcedByServer = false;          // the server demands that the device takes it

    static CloudCopy Read(const std::string& json, bool isForced, const SaveLoad& saveLoad);
    // When the copy was saved, which identifies it. 0 if it can't be read.
    std::int64_t LastSaved() const;
};

} // namespace Quorvel::Tillwick
