#pragma once

#include <string>

namespace Quorvel::Tillwick {

// Settings for the monitoring of ad quality.
class IAdQualityConfig {
public:
    virtual ~IAdQualityConfig() = default;
    virtual std::string AdQualityAppKey() const = 0;
};

} // namespace Quorvel::Tillwick
