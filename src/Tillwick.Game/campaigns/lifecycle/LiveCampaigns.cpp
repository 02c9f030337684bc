/*
 * Turns an offer's stream of ids into a property and a keep-alive subscription. The constructor
 * collects the sources, Initialize subscribes to them, and Follow handles both new ids and
 * failures.
 */
#include "Tillwick.Game/campaigns/lifecycle/LiveCampaigns.h"

#include "Kiln/base/Error.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"

namespace Quorvel::Tillwick {

LiveCampaigns::LiveCampaigns(ICampaignLifecycles& lifecycles, const std::vector<LiveCampaignSource*>& sources)
    : _lifecycles(lifecycles) {
    for (const auto* source : sources) {
        const auto [live, isNew] = _live.try_emplace(source->FrameworkId);
        // The first source of a type wins.
        if (isNew)
            live->second.Source = source->LiveCampaignId;
        else
            Debug::LogWarning("[Campaign] LiveCampaigns: duplicate live source for '" + source->FrameworkId +
                              "' ignored");
    }
}

void LiveCampaigns::Initialize() {
    // std::map doesn't move its entries, so the references in the callbacks hold until the entry
    // is erased.
    for (auto& [frameworkId, live] : _live)
        live.Subscription = live.Source.Subscribe(
            [this, &live](const std::string& id) { Follow(live, id); },
            [this, &frameworkId, &live](const std::exception_ptr& error) {
                Debug::LogWarning("[Campaign] LiveCampaigns: live source '" + frameworkId +
                                  "' failed, treated as no live campaign: " + Kiln::ErrorText(error));
                Follow(live, "");
            });
}

// Keeps the new campaign alive before subscribers are notified, and the old one until afterwards.
void LiveCampaigns::Follow(Live& live, const std::string& campaignId) {
    if (campaignId == live.CampaignId.Value()) return;
    auto keepAlive = campaignId.empty() ? Kiln::Subscription() : _lifecycles.KeepAlive(campaignId);
    // Subscribers may cause Follow to run again inside this call. If B is set here and a
    // subscriber switches to C, the inner call stores C's subscription, and the check below keeps
    // B's from replacing it.
    live.CampaignId.Set(campaignId);
    // A subscriber may have made the offer change to yet another campaign.
    if (live.CampaignId.Value() == campaignId) live.KeepAlive = std::move(keepAlive);
}

Kiln::ReadOnlyProperty<std::string>
LiveCampaigns::ObserveLiveCampaignId(const std::string& frameworkId) const {
    const auto live = _live.find(frameworkId);
    // Nothing sets this property, so its id stays empty.
    if (live == _live.end()) return Kiln::Property<std::string>();
    return live->second.CampaignId;
}

} // namespace Quorvel::Tillwick
