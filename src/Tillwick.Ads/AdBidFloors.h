#pragma once

// The least that an ad has to pay, in dollars for a thousand views, unless the settings say otherwise.
namespace Quorvel::Tillwick::AdBidFloors {

inline constexpr double RewardedHighFloorCpm = 12;
inline constexpr double InterstitialHighFloorCpm = 7;
inline constexpr double RewardedDefaultFloorCpm = 0;
inline constexpr double InterstitialDefaultFloorCpm = 1;

// The preferences in which testers keep high floors of their own.
inline constexpr const char* DebugHighFloorCpmPrefKey = "DebugRewardedHighFloorCpm";
inline constexpr const char* DebugInterstitialHighFloorCpmPrefKey = "DebugInterstitialHighFloorCpm";

} // namespace Quorvel::Tillwick::AdBidFloors
