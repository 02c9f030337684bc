/*
 * Holds one entry per campaign type, which joins an offer's current id with the subscriptions that
 * follow it and keep its campaign. No ids are followed before Initialize, and Dispose drops the
 * entries.
 */
#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/campaigns/lifecycle/ILiveCampaigns.h"

#include <map>
#include <vector>

namespace Quorvel::Tillwick {

class ICampaignLifecycles;

// Follows which campaign each offer is running, and keeps that campaign alive.
class LiveCampaigns : public ILiveCampaigns, public Kiln::IInitializable, public Kiln::IDisposable {
public:
    LiveCampaigns(ICampaignLifecycles& lifecycles, const std::vector<LiveCampaignSource*>& sources);
    void Initialize() override;
    void Dispose() override { _live.clear(); }

    Kiln::ReadOnlyProperty<std::string> ObserveLiveCampaignId(const std::string& frameworkId) const override;

private:
    // Destroyed from the bottom up: Subscription goes before the fields that its callbacks write
    // to.
    struct Live {
        Kiln::Stream<std::string> Source;
        Kiln::Property<std::string> CampaignId;
        Kiln::Subscription KeepAlive;
        Kiln::Subscription Subscription;
    };
    void Follow(Live& live, const std::string& campaignId);

    ICampaignLifecycles& _lifecycles;
    std::map<std::string, Live> _live; // by type
};

} // namespace Quorvel::Tillwick
