#pragma once

#include <string>
#include <string_view>

namespace Quorvel::Tillwick {

// Refuses progress from the cloud that a newer version of the game has written, and asks for the update.
class ICloudSaveVersionGuard {
public:
    virtual ~ICloudSaveVersionGuard() = default;
    virtual bool TryRefuse(const std::string& cloudJson, std::string_view place) = 0;
};

} // namespace Quorvel::Tillwick
