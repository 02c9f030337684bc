#include "Tillwick.Game/campaigns/lifecycle/schedule/CampaignReset.h"

#include "Tillwick.Game/campaigns/lifecycle/CampaignMachineRegistry.h"
#include "Tillwick.Game/campaigns/lifecycle/schedule/CampaignResetHandover.h"
#include "Tillwick.Game/cloud/login/IAppBootState.h"

#include <utility>

namespace Quorvel::Tillwick {

void CampaignReset::Initialize() {
    _subscription =
        _settings.Applied().Subscribe([this](const CampaignPackage& package) { OnApplied(package); });
}

void CampaignReset::OnApplied(const CampaignPackage& package) {
    const auto last = std::exchange(_lastApplied, package);
    if (package)
        _registry.Run([&] {
            // Until the first farm is loaded, the player has seen no campaign, so none has to keep its place.
            if (last && !_boot.IsInPreloaderStage()) RecordPreviousHolders();
            _registry.Outcomes.ForgetAll();
            EndAll();
            _registry.Sync();
        });
    else if (last)
        OnAccountClear();
}

// Ends all campaigns after a change of account. None starts again before the new account's campaigns have
// arrived.
void CampaignReset::OnAccountClear() {
    _handover.ForgetPreviousHolders();
    _registry.Run([this] {
        for (const auto& [id, _] : std::map(_registry.Outcomes.All()))
            _registry.Outcomes.AwaitSettings(id);
        for (const auto& machine : _registry.CopyMachines())
            _registry.Outcomes.AwaitSettings(machine->Lifecycle.CampaignId());
        EndAll();
    });
}

void CampaignReset::RecordPreviousHolders() {
    for (const auto& machine : _registry.CopyMachines())
        if (machine->HoldsTheType())
            _handover.RecordPreviousHolder(machine->Lifecycle.FrameworkId(), machine->Lifecycle.CampaignId());
}

void CampaignReset::EndAll() {
    for (const auto& machine : _registry.CopyMachines())
        _registry.RaiseEndTrigger(machine->Lifecycle.CampaignId());
}

} // namespace Quorvel::Tillwick
