#pragma once

#include "Tillwick.General.Consent/cmp/IOneTrustSdk.h"

// The consent platform's ids of the purposes that the game asks about, and of its partners for ads and
// attribution.
namespace Quorvel::Tillwick::OneTrustCategories {

inline constexpr const char* StoreAccessInformationOnDevice = "IAB2V2_1";
inline constexpr const char* CreateProfilesToPersonalizedAdvertising = "IAB2V2_3";
inline constexpr const char* UseProfilesToSelectPersonalizedAdvertising = "IAB2V2_4";
inline constexpr const char* MeasureAdvertisingPerformance = "IAB2V2_7";
inline constexpr const char* MeasureContentPerformance = "IAB2V2_8";
inline constexpr const char* SaleOfPersonalData = "C0004";
inline constexpr const char* AdVendor = "755";
inline constexpr const char* AttributionVendor = "2";

// Whether ads may be measured: the player allows storing data on the device, and has consented to the
// measuring or not objected to it.
inline bool MayMeasureAds(const IOneTrustSdk& platform) {
    return platform.IsGranted(ConsentScope::Category, StoreAccessInformationOnDevice) &&
           (platform.IsGranted(ConsentScope::Category, MeasureAdvertisingPerformance) ||
            platform.IsGranted(ConsentScope::CategoryInterest, MeasureAdvertisingPerformance));
}

} // namespace Quorvel::Tillwick::OneTrustCategories
