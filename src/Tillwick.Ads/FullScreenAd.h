#pragma once

#include "Kiln/base/DateTime.h"
#include "Tillwick.Ads/AdInfo.h"
#include "Tillwick.Core/player/AdPlacement.h"

#include <optional>
#include <string>

namespace Quorvel::Tillwick {

enum class FullScreenAdFormat { Rewarded, Interstitial };
enum class FullScreenAdEndReason { Closed, DisplayFailed };

// An ad has left the screen, or never came.
struct FullScreenAdEnd {
    std::string AttemptId;
    FullScreenAdFormat Format;
    AdPlacement Placement;
    FullScreenAdEndReason Reason;
    Kiln::DateTime EndedUtc;
};

// An interstitial that is to be shown or, with the ad's information, is on the screen.
struct InterstitialAttempt {
    std::string Id;
    AdPlacement Placement;
    std::optional<AdInfo> Ad = {};
};

// An interstitial was paid for.
struct InterstitialImpression {
    std::string AttemptId;
    AdPlacement Placement;
    std::optional<AdInfo> Ad;
};

} // namespace Quorvel::Tillwick
