#pragma once

#include <string>

namespace Quorvel::Tillwick {

// Knows the player's country, as the ad network sees it.
class IAdCountryProvider {
public:
    virtual ~IAdCountryProvider() = default;
    virtual std::string CountryCode() const = 0; // may be empty before the network has started
};

} // namespace Quorvel::Tillwick
