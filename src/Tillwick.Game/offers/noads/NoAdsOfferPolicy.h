#pragma once

#include "Kiln/base/DateTime.h"

#include <set>
#include <string>

namespace Quorvel::Tillwick {

class IAPManager;
struct NoAdsOfferSnapshot;

// Decides when No Ads can be sold, and to whom.
namespace NoAdsOfferPolicy {

// New players aren't asked on their first day.
inline constexpr Kiln::TimeSpan EligibleAfterInstall{Kiln::ticksPerDay};

bool IsLiveAt(const NoAdsOfferSnapshot& offer, Kiln::DateTime now);
bool IsEligible(Kiln::DateTime now, Kiln::DateTime installUtc, bool isTutorialDone, bool hasNoAds);
// Whether each package has a price in the store or a pending payment.
bool IsStoreReady(const NoAdsOfferSnapshot& offer, const IAPManager& store);
// Returns the store's ids of all packages with a pending payment, offered now or not.
std::set<std::string> PendingSkus(const IAPManager& store);

} // namespace NoAdsOfferPolicy

} // namespace Quorvel::Tillwick
