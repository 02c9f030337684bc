#include "Tillwick.Game/offers/chain/progress/ChainOfferRestore.h"

#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/offers/chain/ChainOfferIds.h"
#include "Tillwick.Game/offers/chain/progress/ChainProgressWriter.h"

#include <tuple>

namespace Quorvel::Tillwick {

using Pointer = ChainOfferProgress::Pointer;

static bool IsEarlierEnd(const Pointer& candidate, const Pointer& current) {
    return std::tie(candidate->EndUtc, candidate->CampaignId) <
           std::tie(current->EndUtc, current->CampaignId);
}

// No report, as its end was nobody's doing.
static void ExpireRestoreLoser(const Pointer& chain, const ChainProgressWriter& writer) {
    writer.Persist(chain, ChainOfferIds::SaveEnded, [&] {
        chain->ClearClaim();
        chain->Expire();
        chain->ExpiryReported = true;
    });
}

std::vector<Pointer> ChainOfferRestore::ChainRecords(CampaignProgressStore& store) {
    return store.All<ChainOfferProgress>(ChainOfferIds::FrameworkId);
}

Pointer ChainOfferRestore::RestoreActiveInstance(CampaignProgressStore& store) {
    Pointer active;
    for (const auto& chain : ChainRecords(store)) {
        // Nobody tells any more of an ad that ran when the game was closed.
        if (chain->PendingClaim && chain->PendingClaim->Kind == ChainClaimKind::Ad) chain->ClearClaim();
        if (chain->IsTerminal()) continue;
        const bool isBetter = !active || IsEarlierEnd(chain, active);
        if (active)
            Debug::LogRecurring("[ChainOffer] restore: more than one Active chain; showing " +
                                (isBetter ? chain : active)->CampaignId + ", " +
                                (isBetter ? active : chain)->CampaignId +
                                " will be expired as restore loser");
        if (isBetter) active = chain;
    }
    return active;
}

Pointer ChainOfferRestore::SettleRestore(CampaignProgressStore& store, const Pointer& restored,
                                         const ChainProgressWriter& writer) {
    Pointer result = restored;
    for (const auto& chain : ChainRecords(store)) {
        if (chain == restored) continue;
        if (!chain->IsTerminal())
            ExpireRestoreLoser(chain, writer);
        else if (!result && !chain->IsEndReported())
            result = chain;
    }
    return result;
}

} // namespace Quorvel::Tillwick
