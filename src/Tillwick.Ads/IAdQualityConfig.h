#pragma once

#include <string>

namespace Quorvel::Tillwick {

// What the watch over the ads' quality needs.
class IAdQualityConfig {
public:
    virtual ~IAdQualityConfig() = default;
    virtual std::string AdQualityAppKey() const = 0;
};

} // namespace Quorvel::Tillwick
