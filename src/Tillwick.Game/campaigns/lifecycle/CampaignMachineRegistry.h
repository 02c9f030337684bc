#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignOutcomes.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignPackageDiff.h"
#include "Tillwick.Game/campaigns/lifecycle/machine/CampaignLifecycleMachine.h"

#include <functional>

namespace Quorvel::Tillwick {

class CampaignLifecycleLog;

// Has a machine for each published campaign of the registered types, and remembers the outcomes of those that
// have ended. Other classes change campaigns through it.
class CampaignMachineRegistry : public Kiln::IDisposable {
public:
    using Machine = std::shared_ptr<CampaignLifecycleMachine>;

    CampaignMachineRegistry(const std::vector<CampaignTypeRegistration*>& registrations,
                            const IConfigProvider& configs, CampaignLifecycleLog& log)
        : _registrations(registrations), _configs(configs), _log(log) {}
    void Dispose() override;

    // Makes several changes as one: subscribers are notified when all are done.
    void Run(const std::function<void()>& changes);
    // Creates and ends machines to match the published campaigns.
    void Sync();
    // These do nothing if the campaign has no machine.
    void RequestLoad(const std::string& campaignId);
    void RaiseEndTrigger(const std::string& campaignId);
    void RaiseEndAtTrigger(const std::string& campaignId); // for a campaign whose time is over
    void Amend(const std::string& campaignId, const std::function<void(CampaignLifecycle&)>& amendment);

    // Sent after changes, in this order: anything has changed, machines were created, machines are gone.
    Kiln::Stream<bool> Changed() const { return _changed; }
    Kiln::Stream<bool> MachinesCreated() const { return _machinesCreated; }
    Kiln::Stream<bool> MachinesDestroyed() const { return _machinesDestroyed; }

    bool IsAnyLoadingAssets() const;
    CampaignContentState StateOf(const std::string& campaignId) const;
    // Whether another campaign of its type has the one skin that the type can have, or is loading it.
    bool IsTypeHeldByAnother(const std::string& campaignId) const;
    // Null if the campaign has no machine.
    Machine TryGetMachine(const std::string& campaignId) const;
    std::vector<Machine> CopyMachines() const;

    CampaignOutcomes Outcomes;

private:
    struct Entry {
        Machine Machine;
        Kiln::Subscription Transitions;
    };

    void CreateMissing(const CampaignPackageDiff::Package& package);
    void Create(const CampaignPackageDiff::PackagedCampaign& campaign);
    void OnTransition(const CampaignLifecycleMachine& machine);
    void PublishChanges();

    const std::vector<CampaignTypeRegistration*>& _registrations;
    const IConfigProvider& _configs;
    CampaignLifecycleLog& _log;
    std::map<std::string, Entry> _machines; // by campaign id

    bool _isRunning = false;
    // Changes that subscribers haven't been notified of yet.
    bool _hasChanged = false;
    bool _hasCreated = false;
    bool _hasDestroyed = false;
    const Kiln::Subject<bool> _changed;
    const Kiln::Subject<bool> _machinesCreated;
    const Kiln::Subject<bool> _machinesDestroyed;
};

} // namespace Quorvel::Tillwick
