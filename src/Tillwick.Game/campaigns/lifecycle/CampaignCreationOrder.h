#pragma once

#include "Tillwick.Game/campaigns/Campaign.h"
#include "Tillwick.Game/campaigns/DebugCampaignIds.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignContentState.h"

#include <functional>
#include <string>
#include <tuple>
#include <vector>

namespace Quorvel::Tillwick {

class ICampaignLifecycles;

// How offers choose among several campaigns.
namespace CampaignCreationOrder {

// The sorting key of a campaign: those made for testing come first, then those that begin earlier.
//     std::ranges::sort(campaigns, {}, CampaignCreationOrder::DebugThenStartThenId);
inline auto DebugThenStartThenId(const Campaign::Pointer& campaign) {
    return std::tuple(!DebugCampaignIds::IsDebug(campaign->CampaignId), campaign->StartTimeUtc,
                      campaign->CampaignId);
}

// Whether the campaign may still get its skin.
bool IsContentSettling(CampaignContentState state);
// The state of the campaign for an offer that wants to begin it. Unknown while it waits for another campaign
// of its type, because that may take days.
CampaignContentState CreationStateOf(const ICampaignLifecycles& lifecycles, const std::string& campaignId);

// Returns the campaign that an offer should begin next, or null. Campaigns that wait for another one of their
// type come last. The offer sets the result as its WantedCampaign, so that the other campaign makes way
// unless it is in use. The offer can begin once the skin is loaded:
//     const auto next = CampaignCreationOrder::Choose(lifecycles, campaigns, canCreate);
//     if (next && lifecycles.IsContentReady(next->CampaignId)) Begin(*next);
Campaign::Pointer Choose(const ICampaignLifecycles& lifecycles, std::vector<Campaign::Pointer> campaigns,
                         const std::function<bool(const Campaign&)>& canCreate);

} // namespace CampaignCreationOrder

} // namespace Quorvel::Tillwick
