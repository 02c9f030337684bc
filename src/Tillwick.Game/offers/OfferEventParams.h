#pragma once

#include "Tillwick.Analytics/EventParameters.h"

namespace Quorvel::Tillwick {

enum class OfferType { Unknown, Placement, Recurring, FtdAfterSun, FtdPlot5, Chain, Gem, NoAds };

// The words in which analytics tell about offers, the same for all kinds. An event's parameters are those of
// the offer, such as GemCore("eggs", "easter"), and what Triggered or Purchased add to them.
namespace OfferEventParams {

inline constexpr const char* TriggeredEvent = "Offer_Triggered";
inline constexpr const char* OpenedEvent = "Offer_Opened";
inline constexpr const char* ClosedEvent = "Offer_Closed";
inline constexpr const char* PurchasedEvent = "Offer_Purchased";

// A bundle, which may have no product in the store, and what has brought the offer.
EventParameters Core(const std::string& bundleId, const std::string& storeProductId,
                     const std::string& origin);
EventParameters ChainCore(const std::string& offerId);
EventParameters GemCore(const std::string& offerId, const std::string& campaignId);
EventParameters NoAdsCore(const std::string& offerId, const std::string& campaignId,
                          const std::string& entryPoint);

EventParameters Triggered(EventParameters offer, const std::string& triggerId);
EventParameters Purchased(EventParameters offer);

} // namespace OfferEventParams

} // namespace Quorvel::Tillwick
