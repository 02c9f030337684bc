/*
 * Binds the two flags of a button to live streams: the workshop feature drives the first, and the
 * second also needs at least one research node that can be upgraded.
 */
#include "Tillwick.Game/progression/research/TechTreeEntryButton.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<TechTreeEntryButton> listed;

void TechTreeEntryButton::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<TechTreeEntryButton>(info)
        .Member("IsUnlocked", &TechTreeEntryButton::IsUnlocked)
        .Member("UpgradeAffordable", &TechTreeEntryButton::UpgradeAffordable);
}

void TechTreeEntryButton::Init(const TechTreeNodeStates* nodes, const PlayerData& player) {
    if (!nodes) return;
    std::vector<Kiln::Stream<bool>> affordable;
    for (const auto& [id, node] : *nodes)
        affordable.push_back(node->CanBeUpgraded);
    IsUnlocked.Follow(player.Features->Workshop);
    // Joined with IsUnlocked, so an affordable node doesn't raise this flag while the workshop is
    // still closed.
    UpgradeAffordable.Follow(RXExt::And(RXExt::CombineLatestAnyTrue(affordable), IsUnlocked));
}

} // namespace Quorvel::Tillwick
