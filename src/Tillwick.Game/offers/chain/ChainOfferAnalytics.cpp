#include "Tillwick.Game/offers/chain/ChainOfferAnalytics.h"

#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/offers/OfferEventParams.h"
#include "Tillwick.Game/offers/OfferRewards.h"
#include "Tillwick.Game/offers/chain/ChainOfferProgress.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

namespace Quorvel::Tillwick {

using namespace OfferEventParams;

void ChainOfferAnalytics::TrackTriggered(const ChainOfferProgress& chain) const {
    _analytics.TrackEvent(TriggeredEvent, Triggered(ChainCore(chain.OfferId), chain.CampaignId));
}

void ChainOfferAnalytics::TrackOpened(const ChainOfferProgress& chain) const {
    _analytics.TrackEvent(OpenedEvent, ChainCore(chain.OfferId));
}

void ChainOfferAnalytics::TrackCardClaimed(const ChainOfferProgress& chain, const ChainCard& card) const {
    const auto* product = IAPManager::Items.Find(card.IapBundleId);
    const auto told = product ? (*product)->StoreProduct.Value() : std::nullopt;
    _analytics.TrackEvent("Chain_Card_Claimed", {{"Campaign_ID", chain.CampaignId},
                                                 {"Offer_ID", chain.OfferId},
                                                 {"Step", chain.CurrentStep},
                                                 {"Acquisition", card.Acquisition},
                                                 {"ProductID", product ? (*product)->StoreProductId : ""},
                                                 {"Bundle_ID", card.IapBundleId},
                                                 {"Gem_Price", card.GemPrice},
                                                 {"Price", told ? told->DecimalPrice : 0},
                                                 {"CurrencyCode", told ? told->Currency : ""},
                                                 {"Rewards", OfferRewards::ToText(card.Reward)}});
}

void ChainOfferAnalytics::TrackPurchased(const ChainOfferProgress& chain) const {
    _analytics.TrackEvent(PurchasedEvent, Purchased(ChainCore(chain.OfferId)));
}

void ChainOfferAnalytics::TrackExpired(const ChainOfferProgress& chain) const {
    _analytics.TrackEvent("Chain_Offer_Expired", {{"Campaign_ID", chain.CampaignId},
                                                  {"Offer_ID", chain.OfferId},
                                                  {"Claimed", chain.CurrentStep},
                                                  {"Total", chain.CardCount}});
}

} // namespace Quorvel::Tillwick
