/*
 * Subscribes to applied settings and restarts campaigns through the registry. A package ends the
 * machines, clears the outcomes and syncs; an empty one after a real one ends them and makes them
 * await settings. Before a restart, the holder of each type can be recorded in the handover.
 */
#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"

namespace Quorvel::Tillwick {

class CampaignMachineRegistry;
class CampaignResetHandover;
class IAppBootState;

// Restarts all campaigns when a new configuration is applied, because any of them may have changed.
class CampaignReset : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    CampaignReset(const IConfigsSettingsManager& settings, const IAppBootState& boot,
                  CampaignMachineRegistry& registry, CampaignResetHandover& handover)
        : _settings(settings), _boot(boot), _registry(registry), _handover(handover) {}
    void Initialize() override;
    void Dispose() override { _subscription.End(); }

private:
    void OnApplied(const CampaignPackage& package);
    void OnAccountClear();
    void RecordPreviousHolders();
    void EndAll();

    const IConfigsSettingsManager& _settings;
    const IAppBootState& _boot;
    CampaignMachineRegistry& _registry;
    CampaignResetHandover& _handover;
    // Tells a replaced package from the first one, for which no holders are recorded.
    CampaignPackage _lastApplied;
    Kiln::Subscription _subscription;
};

} // namespace Quorvel::Tillwick
