/*
 * Looks up recorded outcomes and turns a retired lifecycle's flags into one.
 */
#include "Tillwick.Game/campaigns/lifecycle/CampaignOutcomes.h"

#include "Tillwick.Game/campaigns/lifecycle/machine/CampaignLifecycle.h"

namespace Quorvel::Tillwick {

using enum CampaignContentState;

CampaignContentState CampaignOutcomes::Of(const std::string& campaignId) const {
    const auto outcome = _outcomes.find(campaignId);
    return outcome == _outcomes.end() ? Unknown : outcome->second;
}

void CampaignOutcomes::RecordRetired(const CampaignLifecycle& lifecycle) {
    // Waiting outlives the machine, so that the campaign stays held back until it is forgotten.
    if (Of(lifecycle.CampaignId()) == Waiting) return;
    // Failed wins if both flags are set; with neither, nothing is stored.
    if (lifecycle.IsFailed || lifecycle.IsTombstone)
        _outcomes[lifecycle.CampaignId()] = lifecycle.IsFailed ? Failed : Ended;
}

int CampaignOutcomes::GenerationOf(const std::string& campaignId) const {
    const auto generation = _generations.find(campaignId);
    return generation == _generations.end() ? 0 : generation->second;
}

} // namespace Quorvel::Tillwick
