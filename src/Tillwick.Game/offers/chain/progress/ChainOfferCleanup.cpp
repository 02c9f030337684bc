/*
 * Sorts the saved chains whose end was reported into those to retire now and those to hold back,
 * then retires the first group in a single save.
 */
#include "Tillwick.Game/offers/chain/progress/ChainOfferCleanup.h"

#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/offers/chain/ChainOfferGameContext.h"
#include "Tillwick.Game/offers/chain/ChainOfferIds.h"
#include "Tillwick.Game/offers/chain/progress/ChainOfferRestore.h"

namespace Quorvel::Tillwick {

void ChainOfferCleanup::Run(const ChainOfferProgress::Pointer& current) {
    std::vector<std::string> ended;
    for (const auto& chain : ChainOfferRestore::ChainRecords(_store)) {
        if (!chain->IsEndReported()) continue;
        // A chain that is held back leaves its reason here, and the run that retires it later
        // hands that reason to Retire. One that was never held back gets "ended".
        if (chain == current)
            _reasons[chain->CampaignId] = "window closed";
        else if (IsPurchaseInFlight(*chain))
            _reasons[chain->CampaignId] = "purchase settled";
        else
            ended.push_back(chain->CampaignId);
    }
    if (ended.empty()) return;
    _context.Save(ChainOfferIds::SaveRemoved, [&] {
        for (const auto& id : ended) {
            const auto reason = _reasons.extract(id);
            _store.Retire(id, reason ? reason.mapped() : "ended");
        }
    });
}

bool ChainOfferCleanup::IsPurchaseInFlight(const ChainOfferProgress& chain) const {
    const auto& attempt = chain.LastIapAttempt;
    // IapAttemptedThisSession isn't saved, so an attempt from an earlier run of the game holds
    // nothing back.
    return attempt && chain.IapAttemptedThisSession && !chain.IsGranted(attempt->Step) &&
           _context.IsPurchaseInFlight(attempt->IapBundleId);
}

} // namespace Quorvel::Tillwick
