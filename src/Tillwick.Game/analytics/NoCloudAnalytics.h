#pragma once

#include "Tillwick.Game/analytics/ICloudAnalytics.h"

namespace Quorvel::Tillwick {

class NoCloudAnalytics : public ICloudAnalytics {
public:
    void ReportConflictResolved(ConflictChoice, std::int32_t, std::int32_t) override {}
};

} // namespace Quorvel::Tillwick
