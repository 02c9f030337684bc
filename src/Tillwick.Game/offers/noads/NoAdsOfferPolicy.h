#pragma once

#include "Kiln/base/DateTime.h"

#include <set>
#include <string>

namespace Quorvel::Tillwick {

class IAPManager;
struct NoAdsOfferSnapshot;

// To whom and when a game without ads can be sold.
namespace NoAdsOfferPolicy {

// Newcomers aren't asked on their first day.
inline constexpr Kiln::TimeSpan EligibleAfterInstall{Kiln::ticksPerDay};

bool IsLiveAt(const NoAdsOfferSnapshot& offer, Kiln::DateTime now);
bool IsEligible(Kiln::DateTime now, Kiln::DateTime installUtc, bool isTutorialDone, bool hasNoAds);
// Whether the store has a price for each package, or is waiting for its payment.
bool IsStoreReady(const NoAdsOfferSnapshot& offer, const IAPManager& store);
// The ids in the store of the packages whose payment takes longer, offered now or not.
std::set<std::string> PendingSkus(const IAPManager& store);

} // namespace NoAdsOfferPolicy

} // namespace Quorvel::Tillwick
