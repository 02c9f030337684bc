/*
 * Sells a gem offer in three steps: check that it can be bought, pay and deliver within one save,
 * then report the sale and publish the rewards. A failure returns before the last step, so that
 * only a completed sale is counted.
 */
#include "Tillwick.Game/offers/gems/GemOfferPurchase.h"

#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/offers/OfferSales.h"
#include "Tillwick.Game/offers/gems/GemOfferAnalytics.h"
#include "Tillwick.Game/offers/gems/GemOfferProgress.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

using enum GemOfferPurchaseResult;

GemOfferPurchaseResult GemOfferPurchase::Execute(GemOfferProgress& offer) {
    if (offer.IsTerminal() || _saveLoad.SuppressPlayerWrites()) return Unavailable;
    // Exactly enough is enough: at a price of 80, a player with 80 gems can buy and one with 79
    // can't.
    if (_game.Funds.SpendableGems() < offer.GemPrice) return NotEnoughGems;

    const auto [first, second] = offer.Rewards();
    bool isDelivered = false;
    _saveLoad.SaveAsOne(_game.Player, SavePurchased, [&] {
        // Marked within the same save as the delivery, so that no save holds the rewards with the
        // offer still on sale.
        offer.Status = GemOfferStatus::Purchased;
        isDelivered = _sales.Deliver({.Rewards = {first, second},
                                      .GemPrice = offer.GemPrice,
                                      .IncomeType = IncomeType::GemOffer,
                                      .OfferId = offer.OfferId,
                                      .Detail = offer.CampaignId});
    });
    if (!isDelivered) return Unavailable;
    _analytics.TrackPurchased(offer);
    // Published after the save, so that listeners hear of rewards that have already been
    // delivered.
    for (const auto& reward : {first, second})
        _sales.Delivered.Publish(reward);
    return Purchased;
}

} // namespace Quorvel::Tillwick
