#pragma once

#include "Tillwick.Analytics/EventParameters.h"

namespace Quorvel::Tillwick {

enum class OfferType { Unknown, Placement, Recurring, FtdAfterSun, FtdPlot5, Chain, Gem, NoAds };

// Names and parameters of the analytics events about offers. The Core functions return the parameters of an
// offer, to which Triggered and Purchased add those of their event.
namespace OfferEventParams {

inline constexpr const char* TriggeredEvent = "Offer_Triggered";
inline constexpr const char* OpenedEvent = "Offer_Opened";
inline constexpr const char* ClosedEvent = "Offer_Closed";
inline constexpr const char* PurchasedEvent = "Offer_Purchased";

// For a bundle. The product id may be empty, and the origin says why the bundle is offered.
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
