#pragma once

#include "Tillwick.Game/campaigns/Campaign.h"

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
    const bool isDebug = campaign->CampaignId.starts_with("debug-");
    return std::tuple(!isDebug, campaign->StartTimeUtc, campaign->CampaignId);
}

// The campaign that an offer goes for: the first that it can use, unless that has failed or ended. Null when
// there is none. Whoever keeps it alive gets its skin, and then the offer can begin:
//     const auto next = CampaignCreationOrder::Choose(lifecycles, campaigns, canCreate);
//     _next = next ? lifecycles.KeepAlive(next->CampaignId) : Kiln::Subscription();
//     if (next && lifecycles.IsContentReady(next->CampaignId)) Begin(*next);
Campaign::Pointer Choose(const ICampaignLifecycles& lifecycles, std::vector<Campaign::Pointer> campaigns,
                         const std::function<bool(const Campaign&)>& canCreate);

} // namespace CampaignCreationOrder

} // namespace Quorvel::Tillwick
