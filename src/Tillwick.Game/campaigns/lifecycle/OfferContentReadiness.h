#pragma once

#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"

namespace Quorvel::Tillwick {

// Whether an offer can be shown: it is running a campaign whose skin is loaded. An empty id means none.
inline Kiln::Stream<bool> OfferContentReadiness(const ICampaignLifecycles& lifecycles,
                                                const Kiln::Stream<std::string>& liveCampaignId) {
    return Kiln::CombineLatest(
        liveCampaignId, lifecycles.Changed().StartWith(true),
        [&lifecycles](const std::string& id, bool) { return !id.empty() && lifecycles.IsContentReady(id); });
}

} // namespace Quorvel::Tillwick
