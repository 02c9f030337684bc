/*
 * Gathers snapshots from two sources, the machines in the registry and the outcomes it keeps, into
 * one sorted list. The number of users comes from the keep-alive in a separate pass, so that it is
 * filled in for both kinds alike.
 */
#include "Tillwick.Game/campaigns/lifecycle/CampaignLifecycleSnapshot.h"

#include "Tillwick.Game/campaigns/lifecycle/CampaignKeepAlive.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignMachineRegistry.h"

#include <algorithm>

namespace Quorvel::Tillwick {

using Snapshot = CampaignLifecycleSnapshot;

static Snapshot Describe(const CampaignLifecycleMachine& machine) {
    const auto& lifecycle = machine.Lifecycle;
    const auto& content = lifecycle.Content();
    // Until a look has been chosen, a default resolution takes its place, so the fields below can
    // be read without a test.
    const auto look = lifecycle.Resolution.value_or(CampaignSkinResolution());
    // Designated initializers must follow the order in which the struct declares its fields.
    // KeepAliveCount is left out here because Build sets it.
    return {.CampaignId = lifecycle.CampaignId(),
            .FrameworkId = lifecycle.FrameworkId(),
            .Generation = lifecycle.Generation,
            .RequestedPopupId = content.PopupId.value_or(""),
            .RequestedVisualId = content.VisualId(),
            .SkinKey = look.SkinKey,
            .IconKey = look.IconKey,
            .State = machine.ContentState(),
            .LoadMilliseconds = lifecycle.LoadMilliseconds,
            .GateStatus = lifecycle.GateStatus,
            .IsSkinFallback = look.IsSkinFallback,
            .IsIconFallback = look.IsIconFallback};
}

std::vector<Snapshot> CampaignSnapshotBuilder::Build(const CampaignMachineRegistry& registry,
                                                     const CampaignKeepAlive& keepAlive) {
    std::vector<Snapshot> snapshots;
    for (const auto& machine : registry.CopyMachines())
        snapshots.push_back(Describe(*machine));
    // An outcome gives only an id, a generation and a state. Its FrameworkId stays empty, and the
    // sort below relies on that.
    for (const auto& [id, outcome] : registry.Outcomes.All())
        snapshots.push_back(
            {.CampaignId = id, .Generation = registry.Outcomes.GenerationOf(id), .State = outcome});
    for (auto& snapshot : snapshots)
        snapshot.KeepAliveCount = keepAlive.Count(snapshot.CampaignId);
    std::ranges::sort(snapshots, {}, [](const Snapshot& each) {
        // False sorts before true, so entries with a type come first. Without this first item, the
        // empty types would lead the list.
        return std::tuple(each.FrameworkId.empty(), each.FrameworkId, each.CampaignId);
    });
    return snapshots;
}

} // namespace Quorvel::Tillwick
