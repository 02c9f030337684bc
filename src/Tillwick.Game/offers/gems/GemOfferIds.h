#pragma once

#include <string>

// How gem offers are called where others read of them.
namespace Quorvel::Tillwick::GemOfferIds {

inline constexpr const char* FrameworkId = "gemOffer";
inline constexpr const char* LogTag = "[GemOffer]";
inline constexpr const char* ConsumableType = "consumable"; // the only type of content
inline constexpr const char* DebugCampaignIdPrefix = "debug-gem-";

// Of testers: nobody counts what they do with it.
inline bool IsDebugCampaign(const std::string& campaignId) {
    return campaignId.starts_with(DebugCampaignIdPrefix);
}

} // namespace Quorvel::Tillwick::GemOfferIds
