#pragma once

// What all that has to do with ads between two parts of the game has in common.
namespace Quorvel::Tillwick::InterstitialAdsIds {

inline constexpr const char* FrameworkId = "interstitialAds"; // of their campaigns
inline constexpr const char* LogTag = "[Interstitial]";
inline constexpr int DefaultCooldownSeconds = 180; // while there is no campaign

} // namespace Quorvel::Tillwick::InterstitialAdsIds
