#pragma once

// Default minimum prices of ads, in dollars per thousand views.
namespace Quorvel::Tillwick::AdBidFloors {

inline constexpr double RewardedHighFloorCpm = 12;
inline constexpr double InterstitialHighFloorCpm = 7;
inline constexpr double RewardedDefaultFloorCpm = 0;
inline constexpr double InterstitialDefaultFloorCpm = 1;

// Preferences in which testers replace the minimum prices of the most expensive ad units.
inline constexpr const char* DebugHighFloorCpmPrefKey = "DebugRewardedHighFloorCpm";
inline constexpr const char* DebugInterstitialHighFloorCpmPrefKey = "DebugInterstitialHighFloorCpm";

} // namespace Quorvel::Tillwick::AdBidFloors
