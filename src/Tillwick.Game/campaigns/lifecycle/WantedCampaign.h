#pragma once

#include "Tillwick.Game/campaigns/Campaign.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"

#include <utility>

namespace Quorvel::Tillwick {

// The campaign that an offer would begin as soon as its skin is loaded. While it is set, other campaigns of
// its type make way for it, unless they are in use.
class WantedCampaign {
public:
    explicit WantedCampaign(ICampaignLifecycles& lifecycles) : _lifecycles(lifecycles) {}

    // Null for none.
    void Set(const Campaign::Pointer& campaign) {
        const std::string id = campaign ? campaign->CampaignId : "";
        if (std::exchange(_id, id) == id) return;
        _keepAlive = campaign ? _lifecycles.KeepAlive(id) : Kiln::Subscription();
    }

private:
    ICampaignLifecycles& _lifecycles;
    std::string _id;
    Kiln::Subscription _keepAlive;
};

} // namespace Quorvel::Tillwick
