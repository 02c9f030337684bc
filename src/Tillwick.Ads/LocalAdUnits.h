#pragma once

// The ad units of the network that is built in. They hold where a player's settings name no others.
namespace Quorvel::Tillwick::LocalAdUnits {

inline constexpr const char* Rewarded = "10ca1ad000000001";
inline constexpr const char* RewardedHighFloor = "10ca1ad000000002";
inline constexpr const char* Interstitial = "10ca1ad000000003";
inline constexpr const char* InterstitialHighFloor = "10ca1ad000000004";

} // namespace Quorvel::Tillwick::LocalAdUnits
