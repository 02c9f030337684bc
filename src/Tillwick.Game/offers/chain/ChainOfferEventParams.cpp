/*
 * Builds the parameters of events that only chains send. Both events start with the ids of
 * campaign and offer, and add either the details of a claimed card or how far the chain got.
 */
#include "Tillwick.Game/offers/chain/ChainOfferEventParams.h"

#include "Tillwick.Game/offers/OfferRewards.h"
#include "Tillwick.Game/offers/chain/progress/ChainOfferProgress.h"
#include "Tillwick.Game/shop/store/IAPItem.h"

namespace Quorvel::Tillwick::ChainOfferEventParams {

EventParameters Ids(const ChainOfferProgress& chain) {
    return {{"Campaign_ID", chain.CampaignId}, {"Offer_ID", chain.OfferId}};
}

EventParameters CardClaimed(const ChainOfferProgress& chain, int step, const ChainCard* card,
                            const IAPItem* row) {
    // The product is empty if there is no row or the store has sent no data for it. Price then
    // becomes 0 and the currency code empty.
    const auto product = row ? *row->StoreProduct : std::nullopt;
    // A claim without a card counts as bought, since its reward comes from a product.
    const auto acquisition = card ? card->Acquisition : ChainAcquisition::Iap;
    auto parameters = Ids(chain);
    // Steps count from 0 in code but from 1 in the event: step 0 is sent as 1.
    parameters.emplace_back("Step", step + 1);
    parameters.emplace_back("Acquisition", acquisition);
    parameters.emplace_back("ProductID", row ? row->StoreProductId : "");
    parameters.emplace_back("Bundle_ID", row ? row->BundleId : "");
    parameters.emplace_back("Gem_Price", card ? card->GemPrice : 0);
    parameters.emplace_back("Price", product ? product->DecimalPrice : 0);
    parameters.emplace_back("CurrencyCode", product ? product->Currency : "");
    parameters.emplace_back("Rewards", OfferRewards::ToText(card ? card->Reward : row->Reward));
    return parameters;
}

EventParameters Expired(const ChainOfferProgress& chain) {
    auto parameters = Ids(chain);
    // A chain of 8 cards that ends after 3 grants sends Claimed 3 and Total 8.
    parameters.emplace_back("Claimed", chain.GrantedSteps.size());
    parameters.emplace_back("Total", chain.CardCount);
    return parameters;
}

} // namespace Quorvel::Tillwick::ChainOfferEventParams
