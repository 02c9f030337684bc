#pragma once

#include <string>

namespace Quorvel::Tillwick {

// Starts the ad quality service. The player's id may be empty.
class IAdQualityStarter {
public:
    virtual ~IAdQualityStarter() = default;
    virtual void Start(const std::string& userId) = 0;
};

} // namespace Quorvel::Tillwick
