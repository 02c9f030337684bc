#pragma once

#include <string>

// The names of gem offers in the backend and the log.
namespace Quorvel::Tillwick::GemOfferIds {

inline constexpr const char* FrameworkId = "gemOffer";
inline constexpr const char* LogTag = "[GemOffer]";
inline constexpr const char* ConsumableType = "consumable"; // the only type of content
inline constexpr const char* DebugCampaignIdPrefix = "debug-gem-";

// Whether the campaign is for testers. What they do with it isn't reported.
inline bool IsDebugCampaign(const std::string& campaignId) {
    return campaignId.starts_with(DebugCampaignIdPrefix);
}

} // namespace Quorvel::Tillwick::GemOfferIds
