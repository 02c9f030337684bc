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

// Sorts campaigns: those of testers first, then the one that began earlier.
//     std::ranges::sort(campaigns, {}, CampaignCreationOrder::DebugThenStartThenId);
inline auto DebugThenStartThenId(const Campaign::Pointer& campaign) {
    return std::tuple(!DebugCampaignIds::IsDebug(campaign->CampaignId), campaign->StartTimeUtc,
                      campaign->CampaignId);
}

// Whether it will be known soon if its skin comes.
bool IsContentSettling(CampaignContentState state);
// How far the campaign is for an offer that wants to begin with it. One that waits for another campaign of
// its type is Unknown: that may take days.
CampaignContentState CreationStateOf(const ICampaignLifecycles& lifecycles, const std::string& campaignId);

// The campaign that an offer goes for, or null: the first that it can use, and whose skin is there or about
// to come. Where there is none, it is the first that waits for another campaign of its type: that makes way
// for a WantedCampaign. Only when the skin is there the offer can begin:
//     const auto next = CampaignCreationOrder::Choose(lifecycles, campaigns, canCreate);
//     if (next && lifecycles.IsContentReady(next->CampaignId)) Begin(*next);
Campaign::Pointer Choose(const ICampaignLifecycles& lifecycles, std::vector<Campaign::Pointer> campaigns,
                         const std::function<bool(const Campaign&)>& canCreate);

} // namespace CampaignCreationOrder

} // namespace Quorvel::Tillwick
