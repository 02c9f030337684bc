#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/campaigns/progress/ICampaignProgressRetention.h"

#include <vector>

namespace Quorvel {
class IServerTimeSync;
class ITimeService;
} // namespace Quorvel

namespace Quorvel::Tillwick {

class CampaignProgressStore;
class IConfigsSettingsManager;

// When a farm is loaded, removes the progress of campaigns that have ended and aren't published any more.
class CampaignPackageProgressSync : public Kiln::IInitializable {
public:
    // Runs after a waiting configuration is applied, and before any offer looks for its campaign.
    static constexpr int ExecutionOrder = -999;

    CampaignPackageProgressSync(CampaignProgressStore& store, const IConfigsSettingsManager& settings,
                                const ITimeService& time, const IServerTimeSync& serverTime,
                                const std::vector<ICampaignProgressRetention*>& retentions)
        : _store(store), _settings(settings), _time(time), _serverTime(serverTime), _retentions(retentions) {}
    void Initialize() override { RemoveAbsent(); }

    // Returns how many were removed: none without a configuration, or while the clock may be wrong.
    int RemoveAbsent();
    // Returns the first reason to keep an entry whose campaign isn't published, or nullopt.
    std::optional<std::string> KeepReason(const CampaignProgressEnvelope& envelope,
                                          Kiln::DateTime nowUtc) const;

private:
    CampaignProgressStore& _store;
    const IConfigsSettingsManager& _settings;
    const ITimeService& _time;
    const IServerTimeSync& _serverTime;
    const std::vector<ICampaignProgressRetention*>& _retentions;
};

} // namespace Quorvel::Tillwick
