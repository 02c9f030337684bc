/*
 * Counts users through handles: Take adds one, and the end of its subscription removes it.
 */
#include "Tillwick.Game/campaigns/lifecycle/CampaignKeepAlive.h"

namespace Quorvel::Tillwick {

Kiln::Subscription CampaignKeepAlive::Take(const std::string& campaignId) {
    Kiln::Subscription handle([counts = _counts, changed = _changed, campaignId] {
        // After two calls of Take, the first end leaves 1 and the second erases the entry, so the
        // map holds only campaigns in use.
        if (--counts->at(campaignId) == 0) counts->erase(campaignId);
        changed.Publish(campaignId);
    });
    ++(*_counts)[campaignId];
    // Published after the change, so a listener that asks for the count gets the new one.
    _changed.Publish(campaignId);
    return handle;
}

int CampaignKeepAlive::Count(const std::string& campaignId) const {
    const auto count = _counts->find(campaignId);
    return count == _counts->end() ? 0 : count->second;
}

} // namespace Quorvel::Tillwick
