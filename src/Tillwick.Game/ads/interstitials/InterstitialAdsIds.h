#pragma once

// Constants that the code for interstitials shares.
namespace Quorvel::Tillwick::InterstitialAdsIds {

inline constexpr const char* FrameworkId = "interstitialAds"; // of the campaigns for interstitials
inline constexpr const char* LogTag = "[Interstitial]";
inline constexpr int DefaultCooldownSeconds = 180; // while there is no campaign

} // namespace Quorvel::Tillwick::InterstitialAdsIds
