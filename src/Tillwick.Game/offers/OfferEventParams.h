#pragma once

#include "Tillwick.Analytics/EventParameters.h"

namespace Quorvel::Tillwick {

enum class OfferType { Unknown, Placement, Recurring, FtdAfterSun, FtdPlot5, Chain, Gem, NoAds };

// Names and parameters of the analytics events about offers. An event has the parameters of the offer, such
// as GemCore("eggs", "easter"), and those that Triggered or Purchased add.
namespace OfferEventParams {

inline constexpr const char* TriggeredEvent = "Offer_Triggered";
inline constexpr const char* OpenedEvent = "Offer_Opened";
inline constexpr const char* ClosedEvent = "Offer_Closed";
inline constexpr const char* PurchasedEvent = "Offer_Purchased";

// For a bundle, which may have no product in the store. The origin says why it is offered.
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
