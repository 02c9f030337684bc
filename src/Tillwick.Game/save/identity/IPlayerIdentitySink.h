#pragma once

#include <string>

namespace Quorvel::Tillwick {

// An outside service that knows the player by an id, such as the crash reports.
class IPlayerIdentitySink {
public:
    virtual ~IPlayerIdentitySink() = default;
    virtual void SetPlayerId(const std::string& playerId) = 0;
};

} // namespace Quorvel::Tillwick
