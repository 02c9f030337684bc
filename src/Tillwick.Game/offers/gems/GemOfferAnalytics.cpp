/*
 * Reports the steps of a gem offer as analytics events. The public methods extend the common
 * parameters from Describe where their event needs more, and all pass through Track, which sends
 * them on.
 */
#include "Tillwick.Game/offers/gems/GemOfferAnalytics.h"

#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/offers/OfferEventParams.h"
#include "Tillwick.Game/offers/gems/GemOfferIds.h"
#include "Tillwick.Game/offers/gems/GemOfferProgress.h"

namespace Quorvel::Tillwick {

using namespace OfferEventParams;

static EventParameters Describe(const GemOfferProgress& offer) {
    return GemCore(offer.OfferId, offer.CampaignId);
}

void GemOfferAnalytics::TrackTriggered(const GemOfferProgress& offer) const {
    Track(TriggeredEvent, offer, Triggered(Describe(offer), offer.CampaignId));
}

void GemOfferAnalytics::TrackOpened(const GemOfferProgress& offer) const {
    Track(OpenedEvent, offer, Describe(offer));
}

void GemOfferAnalytics::TrackPurchased(const GemOfferProgress& offer) const {
    Track(PurchasedEvent, offer, Purchased(Describe(offer)));
}

void GemOfferAnalytics::Track(const char* event, const GemOfferProgress& offer,
                              const EventParameters& parameters) const {
    // The one place that holds back debug campaigns. A new event must go through Track too, or
    // testers' offers would be reported with it.
    if (!GemOfferIds::IsDebugCampaign(offer.CampaignId)) _analytics.TrackEvent(event, parameters);
}

} // namespace Quorvel::Tillwick
