#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignOutcomes.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignPackageDiff.h"
#include "Tillwick.Game/campaigns/lifecycle/machine/CampaignLifecycleMachine.h"

#include <functional>

namespace Quorvel::Tillwick {

class CampaignLifecycleLog;

// Has a machine for each published campaign of the registered types, and remembers what became of those that
// have ended. Who wants to change something asks here.
class CampaignMachineRegistry : public Kiln::IDisposable {
public:
    using Machine = std::shared_ptr<CampaignLifecycleMachine>;

    CampaignMachineRegistry(const std::vector<CampaignTypeRegistration*>& registrations,
                            const IConfigProvider& configs, CampaignLifecycleLog& log)
        : _registrations(registrations), _configs(configs), _log(log) {}
    void Dispose() override;

    // Several changes as one: others hear of them when all is done.
    void Run(const std::function<void()>& changes);
    // Follows what is published now.
    void Sync();
    // For one campaign; nothing happens without a machine.
    void RequestLoad(const std::string& campaignId);
    void RaiseEndTrigger(const std::string& campaignId);
    void RaiseEndAtTrigger(const std::string& campaignId); // its time is over
    void Amend(const std::string& campaignId, const std::function<void(CampaignLifecycle&)>& amendment);

    // After each change, in this order: something is different, campaigns have got machines, and machines are
    // gone.
    Kiln::Stream<bool> Changed() const { return _changed; }
    Kiln::Stream<bool> MachinesCreated() const { return _machinesCreated; }
    Kiln::Stream<bool> MachinesDestroyed() const { return _machinesDestroyed; }

    bool IsAnyLoadingAssets() const;
    CampaignContentState StateOf(const std::string& campaignId) const;
    // Whether another campaign of its type has the one skin that a type can have.
    bool IsTypeHeldByAnother(const std::string& campaignId) const;
    // Null when it has none.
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
    void TellChanges();

    const std::vector<CampaignTypeRegistration*>& _registrations;
    const IConfigProvider& _configs;
    CampaignLifecycleLog& _log;
    std::map<std::string, Entry> _machines; // by campaign id

    bool _isRunning = false;
    // What nobody has been told of yet.
    bool _hasChanged = false;
    bool _hasCreated = false;
    bool _hasDestroyed = false;
    const Kiln::Subject<bool> _changed;
    const Kiln::Subject<bool> _machinesCreated;
    const Kiln::Subject<bool> _machinesDestroyed;
};

} // namespace Quorvel::Tillwick
