#include "Tillwick.Game/campaigns/lifecycle/CampaignCreationOrder.h"

#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"

#include <algorithm>

namespace Quorvel::Tillwick {

Campaign::Pointer CampaignCreationOrder::Choose(const ICampaignLifecycles& lifecycles,
                                                std::vector<Campaign::Pointer> campaigns,
                                                const std::function<bool(const Campaign&)>& canCreate) {
    using enum CampaignContentState;
    std::ranges::sort(campaigns, {}, DebugThenStartThenId);
    const auto next = std::ranges::find_if(campaigns, [&](const auto& campaign) {
        const auto state = lifecycles.StateOf(campaign->CampaignId);
        return state != Failed && state != Ended && canCreate(*campaign);
    });
    return next == campaigns.end() ? nullptr : *next;
}

} // namespace Quorvel::Tillwick
