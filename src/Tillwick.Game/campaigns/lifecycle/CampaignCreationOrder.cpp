/*
 * Picks the campaign that an offer should begin next, from the states that the lifecycles report.
 * Choose drops what can't be begun and takes the smallest sorting key of the rest, while
 * CreationStateOf judges a single campaign. They treat a type held by another differently:
 * CreationStateOf turns Waiting into Unknown, but Choose keeps the campaign and ranks it last.
 */
#include "Tillwick.Game/campaigns/lifecycle/CampaignCreationOrder.h"

#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"

#include <algorithm>

namespace Quorvel::Tillwick {

using enum CampaignContentState;

bool CampaignCreationOrder::IsContentSettling(CampaignContentState state) {
    return state == Waiting || state == Loading;
}

CampaignContentState CampaignCreationOrder::CreationStateOf(const ICampaignLifecycles& lifecycles,
                                                            const std::string& campaignId) {
    const auto state = lifecycles.StateOf(campaignId);
    // Ready alone isn't enough to begin: until the content is there too, the offer is told to go
    // on waiting.
    if (state == Ready && !lifecycles.IsContentReady(campaignId)) return Loading;
    if (state == Waiting && lifecycles.IsTypeHeldByAnother(campaignId)) return Unknown;
    return state;
}

Campaign::Pointer CampaignCreationOrder::Choose(const ICampaignLifecycles& lifecycles,
                                                std::vector<Campaign::Pointer> campaigns,
                                                const std::function<bool(const Campaign&)>& canCreate) {
    std::erase_if(campaigns, [&](const auto& campaign) {
        const auto state = lifecycles.StateOf(campaign->CampaignId);
        return (state != Ready && !IsContentSettling(state)) || !canCreate(*campaign);
    });
    const auto next = std::ranges::min_element(campaigns, {}, [&](const auto& campaign) {
        // False sorts before true, so an ordinary campaign with a free type beats even a debug
        // campaign whose type is held.
        return std::pair(lifecycles.IsTypeHeldByAnother(campaign->CampaignId),
                         DebugThenStartThenId(campaign));
    });
    return next == campaigns.end() ? nullptr : *next;
}

} // namespace Quorvel::Tillwick
