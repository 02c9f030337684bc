/*
 * Arms the failed campaigns when a farm is loaded or the application resumes, then forgets their
 * outcomes and syncs the registry, so that they can start again. Each signal about destroyed
 * machines makes it look again, for campaigns that were armed while their machine still existed.
 */
#include "Tillwick.Game/campaigns/lifecycle/schedule/CampaignRetry.h"

#include "Tillwick.Core/scene/SceneServiceProvider.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignMachineRegistry.h"
#include "Tillwick.Game/save/sessions/ApplicationResumeSignal.h"

namespace Quorvel::Tillwick {

using enum CampaignContentState;

void CampaignRetry::Initialize() {
    _lifetime.Add(_registry.MachinesDestroyed().Subscribe([this](bool) { RetryArmed(); }));
    _lifetime.Add(_game.Whenever().Subscribe([this](GameService*) { ArmAndRetry(); }));
    _lifetime.Add(
        ApplicationResumeSignal::WhenApplicationResumed().Subscribe([this](bool) { ArmAndRetry(); }));
}

void CampaignRetry::ArmAndRetry() {
    for (const auto& [id, outcome] : _registry.Outcomes.All())
        if (outcome == Failed) _armedIds.insert(id);
    for (const auto& machine : _registry.CopyMachines())
        if (machine->ContentState() == Failed) _armedIds.insert(machine->Lifecycle.CampaignId());
    RetryArmed();
}

// Campaigns whose machine is still ending are retried once it is gone.
void CampaignRetry::RetryArmed() {
    bool hasForgotten = false;
    // A copy, because the loop erases from the set.
    for (const auto& id : std::set(_armedIds)) {
        const auto machine = _registry.TryGetMachine(id);
        if (machine && machine->ContentState() == Failed) continue;
        // Disarmed before Sync, so a campaign that fails again waits for the next farm or resume
        // instead of being retried in a loop.
        _armedIds.erase(id);
        if (machine || _registry.Outcomes.Of(id) != Failed) continue;
        _registry.Outcomes.Forget(id);
        hasForgotten = true;
    }
    if (hasForgotten) _registry.Sync();
}

} // namespace Quorvel::Tillwick
