/*
 * Picks the saved chain to go on with, in two stages. RestoreActiveInstance looks for an active
 * one, and SettleRestore falls back to an ended one that the player may not have been told about.
 */
#include "Tillwick.Game/offers/chain/progress/ChainOfferRestore.h"

#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/offers/chain/ChainOfferIds.h"

#include <algorithm>
#include <tuple>

namespace Quorvel::Tillwick {

using Pointer = ChainOfferProgress::Pointer;

std::vector<Pointer> ChainOfferRestore::ChainRecords(CampaignProgressStore& store) {
    return store.All<ChainOfferProgress>(ChainOfferIds::FrameworkId);
}

Pointer ChainOfferRestore::RestoreActiveInstance(CampaignProgressStore& store,
                                                 const std::function<bool(ChainOfferProgress&)>& mayRun) {
    auto chains = ChainRecords(store);
    // Ended chains are dropped first, so mayRun is asked only about active ones.
    std::erase_if(chains, [&](const Pointer& chain) { return chain->IsTerminal() || !mayRun(*chain); });
    // The campaign id decides between chains that end at the same moment, so the choice doesn't
    // depend on the store's order.
    const auto first = std::ranges::min_element(
        chains, {}, [](const Pointer& chain) { return std::tie(chain->EndUtc, chain->CampaignId); });
    if (first == chains.end()) return nullptr;
    // An ad that was running when the game was closed can't report its end any more.
    const auto& claim = (*first)->PendingClaim;
    // A pending payment is kept. The claim is cleared without a save here.
    if (claim && claim->Kind == ChainClaimKind::Ad) (*first)->ClearClaim();
    return *first;
}

Pointer ChainOfferRestore::SettleRestore(CampaignProgressStore& store, const Pointer& restored) {
    if (restored) return restored;
    const auto chains = ChainRecords(store);
    const auto untold = std::ranges::find_if(
        chains, [](const Pointer& chain) { return chain->IsTerminal() && !chain->IsEndReported(); });
    return untold == chains.end() ? nullptr : *untold;
}

} // namespace Quorvel::Tillwick
