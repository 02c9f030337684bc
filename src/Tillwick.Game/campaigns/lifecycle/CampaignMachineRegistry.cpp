/*
 * Keeps one machine per campaign id and changes them in batches. Sync, the triggers and Amend go
 * through Run; a machine's state change comes back through OnTransition, which joins the batch
 * under way or starts its own. A machine in a terminal state leaves the map, and its outcome
 * decides whether Run may create a successor. Subscribers are notified after the batch, from flags
 * collected on the way.
 */
#include "Tillwick.Game/campaigns/lifecycle/CampaignMachineRegistry.h"

#include "Tillwick.Game/campaigns/lifecycle/CampaignLifecycleLog.h"

#include <algorithm>
#include <ranges>
#include <utility>

namespace Quorvel::Tillwick {

using Machine = CampaignMachineRegistry::Machine;
using CampaignPackageDiff::Drops;

void CampaignMachineRegistry::Dispose() {
    // The map is emptied first, so a callback during disposal finds no machines. A subscription
    // ends before its machine is disposed of, so that a last state change can't reach
    // OnTransition.
    for (auto& entry : std::exchange(_machines, {}) | std::views::values) {
        entry.Transitions.End();
        entry.Machine->Dispose();
    }
}

// Changes

void CampaignMachineRegistry::Run(const std::function<void()>& changes) {
    if (std::exchange(_isRunning, true)) return changes(); // nested: part of the changes under way
    constexpr auto any = CampaignLifecycleLog::Any;
    _log.Guarded(any, any, "MachineTriggerFault", changes);
    // A campaign that ended without an outcome starts again if it is still published.
    if (_hasDestroyed)
        _log.Guarded(any, any, "MachineRecreateFault", [this] {
            // Drops aren't reported again here, as Sync does that. This step comes once per Run,
            // so a successor that ends at once isn't replaced in the same batch.
            CreateMissing(CampaignPackageDiff::Read(_registrations, _configs, Drops::Ignore));
        });
    _isRunning = false;
    PublishChanges();
}

void CampaignMachineRegistry::PublishChanges() {
    // Flags are cleared before their news is sent; otherwise a subscriber that calls Run would
    // send it again.
    const bool hasCreated = std::exchange(_hasCreated, false);
    const bool hasDestroyed = std::exchange(_hasDestroyed, false);
    if (std::exchange(_hasChanged, false)) _changed.Publish(true);
    if (hasCreated) _machinesCreated.Publish(true);
    if (hasDestroyed) _machinesDestroyed.Publish(true);
}

void CampaignMachineRegistry::Sync() {
    Run([this] {
        _hasChanged = true;
        const auto package = CampaignPackageDiff::Read(_registrations, _configs, Drops::Report);
        // A copy, since an end trigger may retire a machine and take it out of _machines during
        // the loop.
        for (const auto& machine : CopyMachines())
            if (!package.contains(machine->Lifecycle.CampaignId())) machine->Lifecycle.RaiseEndTrigger();
        // Copied because Forget erases from the same map.
        for (const auto& [id, _] : std::map(Outcomes.All()))
            if (!package.contains(id)) Outcomes.Forget(id);
        // An unpublished campaign whose machine is still there keeps its count, so that a
        // successor gets a higher number.
        Outcomes.ForgetGenerationsUnless(
            [&](const std::string& id) { return package.contains(id) || _machines.contains(id); });
        CreateMissing(package);
    });
}

void CampaignMachineRegistry::CreateMissing(const CampaignPackageDiff::Package& package) {
    for (const auto& [id, campaign] : package)
        if (!_machines.contains(id) && !Outcomes.Contains(id)) Create(campaign);
}

void CampaignMachineRegistry::Create(const CampaignPackageDiff::PackagedCampaign& campaign) {
    const std::string& id = campaign.Campaign->CampaignId;
    _hasChanged = true;
    // If construction or subscription throws, the Failed outcome stays and keeps CreateMissing
    // from trying again.
    Outcomes.RecordCreateFault(id); // forgotten below if all goes well
    _log.Guarded(campaign.Registration->FrameworkId, id, "MachineCreateFault", [&] {
        const auto machine = std::make_shared<CampaignLifecycleMachine>(
            *campaign.Registration, campaign.Campaign, Outcomes.NextGeneration(id));
        // Captures a plain reference: a shared pointer held by the machine's own event would keep
        // the machine alive.
        auto transitions = machine->OnStateChanged.Raised().Subscribe(
            [this, &machine = *machine](Kiln::NoValue) { OnTransition(machine); });
        _machines[id] = {machine, std::move(transitions)};
        _hasCreated = true;
        Outcomes.Forget(id);
    });
}

void CampaignMachineRegistry::OnTransition(const CampaignLifecycleMachine& machine) {
    Run([&] {
        _hasChanged = true;
        if (!CampaignLifecycleMachine::IsTerminal(machine.CurrentState())) return;
        _hasDestroyed = true;
        // Recorded before Run looks for missing machines, so a failed campaign isn't created again
        // at once.
        Outcomes.RecordRetired(machine.Lifecycle);
        auto retired = _machines.extract(machine.Lifecycle.CampaignId());
        // This machine is the caller, so it is freed in the next frame.
        Kiln::Post([machine = retired.mapped().Machine] {});
    });
}

void CampaignMachineRegistry::Amend(const std::string& campaignId,
                                    const std::function<void(CampaignLifecycle&)>& amendment) {
    const auto machine = TryGetMachine(campaignId);
    if (!machine) return;
    Run([&] {
        _hasChanged = true;
        amendment(machine->Lifecycle);
    });
}

void CampaignMachineRegistry::RequestLoad(const std::string& campaignId) {
    if (const auto machine = TryGetMachine(campaignId)) Run([&] { machine->Lifecycle.RequestLoad(); });
}

void CampaignMachineRegistry::RaiseEndTrigger(const std::string& campaignId) {
    if (const auto machine = TryGetMachine(campaignId)) Run([&] { machine->Lifecycle.RaiseEndTrigger(); });
}

void CampaignMachineRegistry::RaiseEndAtTrigger(const std::string& campaignId) {
    Amend(campaignId, [](CampaignLifecycle& lifecycle) {
        // Set before the trigger, which may retire the machine at once: RecordRetired reads it to
        // record Ended. Without an outcome, a campaign that is still published would be created
        // again.
        lifecycle.IsTombstone = true;
        lifecycle.RaiseEndTrigger();
    });
}

// Queries

Machine CampaignMachineRegistry::TryGetMachine(const std::string& campaignId) const {
    const auto entry = _machines.find(campaignId);
    return entry == _machines.end() ? nullptr : entry->second.Machine;
}

std::vector<Machine> CampaignMachineRegistry::CopyMachines() const {
    std::vector<Machine> machines;
    for (const auto& entry : _machines | std::views::values)
        machines.push_back(entry.Machine);
    return machines;
}

bool CampaignMachineRegistry::IsAnyLoadingAssets() const {
    return std::ranges::any_of(_machines | std::views::values, [](const Entry& entry) {
        return entry.Machine->CurrentState() == CampaignLifecycleState::LoadAssets;
    });
}

CampaignContentState CampaignMachineRegistry::StateOf(const std::string& campaignId) const {
    // A machine outranks an outcome, and an outcome outranks the package: a published campaign
    // that failed is Failed, not Waiting.
    if (const auto machine = TryGetMachine(campaignId)) return machine->ContentState();
    if (Outcomes.Contains(campaignId)) return Outcomes.Of(campaignId);
    return CampaignPackageDiff::Contains(_registrations, _configs, campaignId)
               ? CampaignContentState::Waiting
               : CampaignContentState::Unknown;
}

bool CampaignMachineRegistry::IsTypeHeldByAnother(const std::string& campaignId) const {
    const auto own = TryGetMachine(campaignId);
    // Past this line the campaign doesn't hold the type, so a holder found below is another one.
    if (!own || own->HoldsTheType()) return false;
    return std::ranges::any_of(_machines | std::views::values, [&](const Entry& entry) {
        return entry.Machine->HoldsTheType() &&
               entry.Machine->Lifecycle.FrameworkId() == own->Lifecycle.FrameworkId();
    });
}

} // namespace Quorvel::Tillwick
