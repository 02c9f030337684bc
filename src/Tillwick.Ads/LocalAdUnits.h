#pragma once

// Ids of the built-in ad partners, which apply unless the game's settings name others.
namespace Quorvel::Tillwick::LocalAdUnits {

inline constexpr const char* Rewarded = "10ca1ad000000001";
inline constexpr const char* RewardedHighFloor = "10ca1ad000000002";
inline constexpr const char* Interstitial = "10ca1ad000000003";
inline constexpr const char* InterstitialHighFloor = "10ca1ad000000004";
inline constexpr const char* AdQualityAppKey = "10ca1ad0";

} // namespace Quorvel::Tillwick::LocalAdUnits
