/*
 * Fills in the cards of a saved chain from its campaign, and warns when their number does not fit
 * the chain's CardCount.
 */
#include "Tillwick.Game/offers/chain/campaigns/ChainOfferSettingsBridge.h"

#include "Kiln/base/Format.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/offers/chain/ChainOfferProcessState.h"
#include "Tillwick.Game/offers/chain/progress/ChainOfferProgress.h"

namespace Quorvel::Tillwick {

bool ChainOfferSettingsBridge::TryAttachCards(ChainOfferProgress& chain, const Campaign& campaign) const {
    // Attached cards are kept as they are, and an ended chain without cards gets none.
    if (chain.IsTerminal() || chain.HasCards()) return chain.HasCards();
    const auto cards = ChainOfferProgress::CardsOf(campaign);
    if (chain.AttachCards(cards)) return true;
    const auto problem =
        Kiln::Format("[ChainOffer] {0} cards not attached: settings hold {1} steps for cardCount {2}",
                     chain.CampaignId, cards.size(), chain.CardCount);
    if (_process.TryMarkReported(problem)) Debug::LogWarning(problem);
    return false;
}

} // namespace Quorvel::Tillwick
