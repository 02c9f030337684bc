/*
 * Creates the progress of a chain and lets it begin only if its first save succeeds. A failed save
 * is undone in the store and its time noted, which holds back further attempts for the campaign
 * until a retry is due.
 */
#include "Tillwick.Game/offers/chain/ChainOfferCreation.h"

#include "Kiln/base/Format.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/campaigns/Campaign.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/offers/chain/ChainOfferAnalytics.h"
#include "Tillwick.Game/offers/chain/ChainOfferIds.h"
#include "Tillwick.Game/offers/chain/ChainOfferProcessState.h"
#include "Tillwick.Game/offers/chain/progress/ChainProgressWriter.h"

namespace Quorvel::Tillwick {

ChainOfferProgress::Pointer ChainOfferCreation::TryCreate(const Campaign& campaign, Kiln::DateTime now) {
    if (!_process.IsPersistRetryDue(campaign.CampaignId, now)) return nullptr;
    const auto chain = ChainOfferProgress::Create(campaign);
    _store.Remove(campaign.CampaignId); // what is left of an earlier chain
    // The trigger is reported only after the save, so a failed attempt doesn't count as a
    // triggered chain.
    if (_writer.Persist(chain, ChainOfferIds::SaveActivated)) {
        _analytics.TrackTriggered(*chain);
        return chain;
    }
    // Leaves no entry of the unsaved chain behind in the store.
    _store.Remove(campaign.CampaignId);
    _process.MarkPersistFailure(campaign.CampaignId, now);
    const auto problem = Kiln::Format(
        "[ChainOffer] {0} not created: the activation save failed; retried on a trigger after {1} s",
        campaign.CampaignId, ChainOfferProcessState::PersistRetrySeconds);
    // TryMarkReported decides whether this text is still to be logged, so repeated failures
    // needn't fill the log.
    if (_process.TryMarkReported(problem)) Debug::LogWarning(problem);
    return nullptr;
}

} // namespace Quorvel::Tillwick
