/*
 * Describes the fields of the reward looks and finds the look for a type of reward.
 */
#include "Tillwick.Game/offers/chain/window/ChainRewardVisualTable.h"

#include "Kiln/objects/Class.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<ChainRewardVisualTable> listed;

void ChainRewardVisual::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ChainRewardVisual>(info)
        .Field("RewardType", &ChainRewardVisual::RewardType)
        .Field("Icon", &ChainRewardVisual::Icon)
        .Field("Scale", &ChainRewardVisual::Scale)
        .Field("Offset", &ChainRewardVisual::Offset)
        .Field("ShadowSize", &ChainRewardVisual::ShadowSize)
        .Field("ShadowOffset", &ChainRewardVisual::ShadowOffset);
}

void ChainRewardVisualTable::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ChainRewardVisualTable>(info).Field("Entries", &ChainRewardVisualTable::_entries);
}

// Searches the entries in order, so the first one wins if a type is listed twice. The pointer
// leads into the table's own vector: callers must not delete it or keep it beyond the table.
const ChainRewardVisual* ChainRewardVisualTable::TryGet(RewardType type) const {
    const auto found = std::ranges::find(_entries, type, &ChainRewardVisual::RewardType);
    return found == _entries.end() ? nullptr : &*found;
}

} // namespace Quorvel::Tillwick
