#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/base/Random.h"
#include "Tillwick.Ads/AdInfo.h"
#include "Tillwick.Core/player/AdPlacement.h"

#include <optional>
#include <string>

namespace Quorvel::Tillwick {

enum class FullScreenAdFormat { Rewarded, Interstitial };
enum class FullScreenAdEndReason { Closed, DisplayFailed };

// Names one attempt to show an ad.
inline std::string NewAttemptId() { return Kiln::NewGuidDigits(); }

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
    std::optional<Tillwick::AdInfo> AdInfo = {};
};

// An interstitial was paid for.
struct InterstitialImpression {
    std::string AttemptId;
    AdPlacement Placement;
    std::optional<Tillwick::AdInfo> AdInfo;
};

} // namespace Quorvel::Tillwick
