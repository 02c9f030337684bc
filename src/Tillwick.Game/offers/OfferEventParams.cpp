/*
 * Builds the parameter lists for the analytics events about offers. The Core functions all go
 * through Payload, so their lists begin with the same four entries, followed by what that kind of
 * offer adds. Triggered and Purchased take such a list by value, append to their copy and return
 * it, so a list that the caller keeps can serve several events.
 */
#include "Tillwick.Game/offers/OfferEventParams.h"

#include "Tillwick.Game/offers/bundles/OfferManager.h"

namespace Quorvel::Tillwick::OfferEventParams {

namespace {

// The bundle id counts before the origin. BundleChoice gives the bundle after the first sun
// OriginPlacement too, and it would be reported as a plain Placement if the origin were checked
// first.
OfferType TypeOf(const std::string& bundleId, const std::string& origin) {
    if (bundleId == BundleChoice::BundleIdFtdAfterSun) return OfferType::FtdAfterSun;
    if (OfferManager::IsPlotFiveOffer(bundleId)) return OfferType::FtdPlot5;
    if (origin == BundleChoice::OriginPlacement) return OfferType::Placement;
    if (origin == BundleChoice::OriginRecurring) return OfferType::Recurring;
    return OfferType::Unknown;
}

EventParameters Payload(const std::string& offerId, const std::string& bundleId, OfferType type) {
    return {{"Offer_ID", offerId}, {"Bundle_ID", bundleId}, {"Type", type}, {"Stream", "Triggered"}};
}

void AddUnlessEmpty(EventParameters& parameters, const char* name, const std::string& value) {
    if (!value.empty()) parameters.emplace_back(name, value);
}

} // namespace

EventParameters Core(const std::string& bundleId, const std::string& storeProductId,
                     const std::string& origin) {
    // Without a product id, the bundle id fills both fields: for bundle "a" and an empty product
    // id, Offer_ID and Bundle_ID are both "a".
    return Payload(storeProductId.empty() ? bundleId : storeProductId, bundleId, TypeOf(bundleId, origin));
}

EventParameters ChainCore(const std::string& offerId) { return Payload(offerId, offerId, OfferType::Chain); }

EventParameters GemCore(const std::string& offerId, const std::string& campaignId) {
    auto parameters = Payload(offerId, offerId, OfferType::Gem);
    AddUnlessEmpty(parameters, "Campaign_ID", campaignId);
    return parameters;
}

EventParameters NoAdsCore(const std::string& offerId, const std::string& campaignId,
                          const std::string& entryPoint) {
    auto parameters = Payload(offerId, offerId, OfferType::NoAds);
    // GemCore leaves an empty campaign out, but here both entries are present in any case, with
    // "Unknown" for an empty value.
    parameters.emplace_back("Campaign_ID", campaignId.empty() ? "Unknown" : campaignId);
    parameters.emplace_back("EntryPoint", entryPoint.empty() ? "Unknown" : entryPoint);
    return parameters;
}

EventParameters Triggered(EventParameters offer, const std::string& triggerId) {
    AddUnlessEmpty(offer, "Trigger_ID", triggerId);
    return offer;
}

EventParameters Purchased(EventParameters offer) {
    offer.emplace_back("EntryPoint", "PopUp");
    return offer;
}

} // namespace Quorvel::Tillwick::OfferEventParams
