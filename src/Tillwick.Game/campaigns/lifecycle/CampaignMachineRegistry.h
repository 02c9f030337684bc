#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignKeepAlive.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignLifecycleMachine.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"

#include <set>
#include <vector>

namespace Quorvel {
class ITimeService;
} // namespace Quorvel

namespace Quorvel::Tillwick {

class IConfigProvider;

// How a campaign is, for people who want to know why it is or isn't shown.
struct CampaignLifecycleSnapshot {
    std::string CampaignId;
    std::string FrameworkId;
    CampaignContentState State;
    std::string SkinKey; // as long as it is loaded
    std::string IconKey;
    bool IsKeptAlive;
};

// Runs the published campaigns of all registered types, each in a machine of its own.
//
// Where they stand follows from what is published, from the clock, and from who keeps them alive. So whoever
// changes one of these only calls Update: it goes over all campaigns until nothing more moves, and then tells
// the others once.
class CampaignMachineRegistry : public ICampaignLifecycles, public Kiln::IDisposable {
public:
    CampaignMachineRegistry(const std::vector<CampaignTypeRegistration*>& types,
                            const IConfigProvider& configs, const ITimeService& time,
                            const CampaignSkinResolver& resolver, CampaignTypeTokens& tokens,
                            const ManifestLoadService& bundles);
    void Dispose() override;

    void Update();
    // Those that have failed may try again.
    void RetryFailed();
    // One of each campaign, by its id.
    std::vector<CampaignLifecycleSnapshot> Snapshots() const;

    Kiln::Stream<bool> Changed() const override { return _changed; }
    bool IsAnyLoadingAssets() const override;
    CampaignContentState StateOf(const std::string& campaignId) const override;
    bool IsContentReady(const std::string& campaignId) const override { return FindLoaded(campaignId); }
    const Kiln::SceneObject* TryGetPopupPrefab(const std::string& campaignId, MenuId popup) const override;
    const Kiln::SceneObject* TryGetIconPrefab(const std::string& campaignId) const override;
    Kiln::Subscription KeepAlive(const std::string& campaignId) override {
        return _keepAlive.Take(campaignId);
    }

private:
    using Package = std::map<std::string, std::pair<const CampaignTypeRegistration*, Campaign::Pointer>>;

    Package ReadPackage();
    void FollowPackage();
    void FollowClock(Kiln::DateTime now);
    void LoadNext(const CampaignTypeRegistration& type, Kiln::DateTime now);
    void WarnLosers(const std::vector<CampaignLifecycleMachine*>& ranked);
    bool TryRelease(CampaignLifecycleMachine& machine) const;
    bool IsKept(const CampaignLifecycleMachine& machine) const;
    void WakeAtNextChange(Kiln::DateTime now);
    void TellChanges();

    const CampaignLifecycleMachine* Find(const std::string& campaignId) const;
    const CampaignLifecycleMachine* FindLoaded(const std::string& campaignId) const;
    const Kiln::SceneObject* FindTemplate(const std::string& bundleKey, const std::string& name) const;

    const std::vector<CampaignTypeRegistration*>& _types;
    const IConfigProvider& _configs;
    const ITimeService& _time;
    const CampaignSkinResolver& _resolver;
    CampaignTypeTokens& _tokens;
    const ManifestLoadService& _bundles;
    CampaignKeepAlive _keepAlive;
    Kiln::Subscription _keepAliveChanged;

    std::map<std::string, std::shared_ptr<CampaignLifecycleMachine>> _machines; // by campaign id
    std::set<std::pair<std::string, std::string>> _warnedOf;
    std::map<std::string, CampaignContentState> _toldStates;
    const Kiln::Subject<bool> _changed;
    Kiln::Subscription _wake;
    bool _isUpdating = false;
    bool _isOutdated = false;
};

} // namespace Quorvel::Tillwick
