#pragma once

#include "Tillwick.Game/campaigns/Campaign.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"

#include <utility>

namespace Quorvel::Tillwick {

// The campaign with which an offer would begin as soon as its skin is there. While it is wanted, others of
// its type make way, unless somebody shows them.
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
