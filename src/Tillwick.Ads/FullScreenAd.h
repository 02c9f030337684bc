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

// Returns a new id for one attempt to show an ad.
inline std::string NewAttemptId() { return Kiln::NewGuidDigits(); }

// The end of an attempt: the ad was closed, or couldn't be displayed.
struct FullScreenAdEnd {
    std::string AttemptId;
    FullScreenAdFormat Format;
    AdPlacement Placement;
    FullScreenAdEndReason Reason;
    Kiln::DateTime EndedUtc;
};

// An attempt to show an interstitial. AdInfo is only set once the ad is on the screen.
struct InterstitialAttempt {
    std::string Id;
    AdPlacement Placement;
    std::optional<Tillwick::AdInfo> AdInfo = {};
};

// A paid view of an interstitial.
struct InterstitialImpression {
    std::string AttemptId;
    AdPlacement Placement;
    std::optional<Tillwick::AdInfo> AdInfo;
};

} // namespace Quorvel::Tillwick
