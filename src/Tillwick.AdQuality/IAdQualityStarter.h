#pragma once

#include <string>

namespace Quorvel::Tillwick {

// Starts the watch over the ads' quality, for a player whose id may be missing.
class IAdQualityStarter {
public:
    virtual ~IAdQualityStarter() = default;
    virtual void Start(const std::string& userId) = 0;
};

} // namespace Quorvel::Tillwick
