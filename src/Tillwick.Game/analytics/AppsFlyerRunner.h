#pragma once

#include "Tillwick.Game/analytics/GameAnalytics.h"

namespace Quorvel::Tillwick {

// The attribution partner, which gets some events by itself.
class AppsFlyerRunner {
public:
    virtual ~AppsFlyerRunner() = default;
    virtual void TrackEvent(const std::string&, const GameAnalytics::Parameters& = {}) {}
};

} // namespace Quorvel::Tillwick
