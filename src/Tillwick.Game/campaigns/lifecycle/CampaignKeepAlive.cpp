#include "Tillwick.Game/campaigns/lifecycle/CampaignKeepAlive.h"

namespace Quorvel::Tillwick {

Kiln::Subscription CampaignKeepAlive::Take(const std::string& campaignId) {
    Kiln::Subscription keepAlive([counts = _counts, changed = _changed, campaignId] {
        if (--counts->at(campaignId) > 0) return;
        counts->erase(campaignId);
        changed.Publish(campaignId);
    });
    if (++(*_counts)[campaignId] == 1) _changed.Publish(campaignId);
    return keepAlive;
}

} // namespace Quorvel::Tillwick
