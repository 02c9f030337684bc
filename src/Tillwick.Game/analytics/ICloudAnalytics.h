#pragma once

#include <cstdint>

namespace Quorvel::Tillwick {

enum class ConflictChoice { Local, Cloud };

// Reports of how the progress in the cloud and on the device came together.
class ICloudAnalytics {
public:
    virtual ~ICloudAnalytics() = default;
    virtual void ReportConflictResolved(ConflictChoice choice, std::int32_t localLevel,
                                        std::int32_t cloudLevel) = 0;
};

} // namespace Quorvel::Tillwick
