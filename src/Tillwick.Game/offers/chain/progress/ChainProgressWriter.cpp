/*
 * Makes the changes to a chain that have to reach the save together with their effects. Grant
 * delivers a reward and marks the card, AdvanceIap only marks a card, and Revert drops the claim,
 * all by way of Persist. Analytics and the Delivered event follow after the save call.
 */
#include "Tillwick.Game/offers/chain/progress/ChainProgressWriter.h"

#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/offers/OfferSales.h"
#include "Tillwick.Game/offers/chain/ChainOfferAnalytics.h"
#include "Tillwick.Game/offers/chain/ChainOfferGameContext.h"
#include "Tillwick.Game/offers/chain/ChainOfferIds.h"

namespace Quorvel::Tillwick {

using enum ChainClaimOutcome;

bool ChainProgressWriter::Persist(const ChainOfferProgress::Pointer& chain, const char* reason,
                                  const std::function<void()>& change) {
    return _context.Save(reason, [&] {
        change();
        // A chain that the store doesn't hold yet is added along with its first change.
        if (!_store.Contains(chain->CampaignId)) _store.Upsert(chain);
    });
}

ChainClaimOutcome ChainProgressWriter::Grant(const ChainOfferProgress::Pointer& chain, int step,
                                             IncomeType incomeType) {
    if (chain->IsGranted(step)) return None;
    // Grant needs the cards attached: without them, at throws std::out_of_range before anything is
    // changed.
    const auto card = chain->Cards.at(static_cast<std::size_t>(step));
    bool isDelivered = false;
    Persist(chain, ChainOfferIds::SaveClaim, [&] {
        isDelivered = _sales.Deliver({.Rewards = {card.Reward},
                                      .GemPrice = card.GemPrice,
                                      .IncomeType = incomeType,
                                      .OfferId = chain->OfferId,
                                      .Detail = std::to_string(step)});
        // The step is granted only after a successful delivery. Otherwise the chain keeps its
        // state, including a pending claim.
        if (isDelivered) chain->GrantStep(step);
    });
    if (!isDelivered) return Failed;
    _analytics.TrackCardClaimed(*chain, step, &card, nullptr);
    _sales.Delivered.Publish(card.Reward);
    return Granted;
}

ChainClaimOutcome ChainProgressWriter::AdvanceIap(const ChainOfferProgress::Pointer& chain, int step,
                                                  const IAPItem& row, const std::string& transactionId) {
    if (chain->IsGranted(step)) return None;
    Persist(chain, ChainOfferIds::SaveClaim, [&] {
        chain->GrantStep(step);
        chain->RecordMatchedTransaction(transactionId);
    });
    // Marking a paid card doesn't need the cards themselves, so a restored chain without them can
    // be advanced too. The analytics then get a null card.
    const auto* card = chain->HasCards() ? &chain->Cards[static_cast<std::size_t>(step)] : nullptr;
    _analytics.TrackCardClaimed(*chain, step, card, &row);
    return Advanced;
}

void ChainProgressWriter::Revert(const ChainOfferProgress::Pointer& chain) {
    // CurrentStep and LastIapAttempt stay as they are.
    Persist(chain, ChainOfferIds::SaveClaim, [&] { chain->ClearClaim(); });
}

} // namespace Quorvel::Tillwick
