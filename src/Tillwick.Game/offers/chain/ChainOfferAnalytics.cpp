/*
 * Sends analytics events about a chain's life, from its trigger to its purchase or expiry. Each
 * method builds parameters from the progress it is given and passes them on at once. Nothing here
 * remembers what was sent, so calling a method twice sends its event twice. Trigger, opening and
 * purchase use the parameters common to offers, while claims and expiry use those made for chains.
 */
#include "Tillwick.Game/offers/chain/ChainOfferAnalytics.h"

#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/offers/OfferEventParams.h"
#include "Tillwick.Game/offers/chain/ChainOfferEventParams.h"
#include "Tillwick.Game/offers/chain/progress/ChainOfferProgress.h"

namespace Quorvel::Tillwick {

using namespace OfferEventParams;

void ChainOfferAnalytics::TrackTriggered(const ChainOfferProgress& chain) const {
    _analytics.TrackEvent(TriggeredEvent, Triggered(ChainCore(chain.OfferId), chain.CampaignId));
}

void ChainOfferAnalytics::TrackOpened(const ChainOfferProgress& chain) const {
    _analytics.TrackEvent(OpenedEvent, ChainCore(chain.OfferId));
}

void ChainOfferAnalytics::TrackCardClaimed(const ChainOfferProgress& chain, int step, const ChainCard* card,
                                           const IAPItem* row) const {
    // Card and row may each be null, but not both: without a card the reward is read from the row.
    _analytics.TrackEvent(ChainOfferEventParams::CardClaimedEvent,
                          ChainOfferEventParams::CardClaimed(chain, step, card, row));
}

void ChainOfferAnalytics::TrackPurchased(const ChainOfferProgress& chain) const {
    _analytics.TrackEvent(PurchasedEvent, Purchased(ChainCore(chain.OfferId)));
}

void ChainOfferAnalytics::TrackExpired(const ChainOfferProgress& chain) const {
    _analytics.TrackEvent(ChainOfferEventParams::ExpiredEvent, ChainOfferEventParams::Expired(chain));
}

} // namespace Quorvel::Tillwick
