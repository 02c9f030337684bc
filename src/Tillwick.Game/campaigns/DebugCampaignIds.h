#pragma once

#include <string_view>

// Campaigns made for testing. They come before all others.
namespace Quorvel::Tillwick::DebugCampaignIds {

inline constexpr std::string_view Prefix = "debug-";

inline bool IsDebug(std::string_view campaignId) { return campaignId.starts_with(Prefix); }

} // namespace Quorvel::Tillwick::DebugCampaignIds
