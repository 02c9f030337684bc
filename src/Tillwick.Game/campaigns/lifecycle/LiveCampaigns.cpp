#include "Tillwick.Game/campaigns/lifecycle/LiveCampaigns.h"

#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"

namespace Quorvel::Tillwick {

LiveCampaigns::LiveCampaigns(ICampaignLifecycles& lifecycles, const std::vector<LiveCampaignSource*>& sources)
    : _lifecycles(lifecycles) {
    for (const auto* source : sources)
        _live[source->FrameworkId].Source = source->LiveCampaignId;
}

void LiveCampaigns::Initialize() {
    for (auto& [_, live] : _live)
        live.Subscription = live.Source.Subscribe([this, &live](const std::string& id) { Follow(live, id); });
}

// The next campaign is kept before anybody hears of it, and the one before until all have heard.
void LiveCampaigns::Follow(Live& live, const std::string& campaignId) {
    if (campaignId == live.CampaignId.Value()) return;
    auto keepAlive = campaignId.empty() ? Kiln::Subscription() : _lifecycles.KeepAlive(campaignId);
    live.CampaignId.Set(campaignId);
    // Whoever heard of it may have brought the offer to yet another one.
    if (live.CampaignId.Value() == campaignId) live.KeepAlive = std::move(keepAlive);
}

Kiln::ReadOnlyProperty<std::string>
LiveCampaigns::ObserveLiveCampaignId(const std::string& frameworkId) const {
    const auto live = _live.find(frameworkId);
    return live == _live.end() ? Kiln::Property<std::string>() : live->second.CampaignId;
}

} // namespace Quorvel::Tillwick
