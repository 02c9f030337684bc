#pragma once

#include <string>

namespace Quorvel::Tillwick {

// How gem offers are called where others read of them.
struct GemOfferIds {
    static constexpr const char* FrameworkId = "gemOffer";
    static constexpr const char* LogTag = "[GemOffer]";
    static constexpr const char* ConsumableType = "consumable"; // the only type of content
    static constexpr const char* DebugCampaignIdPrefix = "debug-gem-";

    // Of testers: nobody counts what they do with it.
    static bool IsDebugCampaign(const std::string& campaignId) {
        return campaignId.starts_with(DebugCampaignIdPrefix);
    }
};

} // namespace Quorvel::Tillwick
