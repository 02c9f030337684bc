/*
 * Collects the completion streams of the injected nodes into one and lets IsAvailable follow it,
 * so the path updates by itself as nodes are completed and needs no further calls.
 */
#include "Tillwick.Game/progression/research/tree/TechTreePath.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<TechTreePath> listed;

void TechTreePath::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<TechTreePath>(info).Member("IsAvailable", &TechTreePath::IsAvailable);
}

void TechTreePath::Init(const TechTreePathNodes& nodes) {
    std::vector<Kiln::Stream<bool>> complete;
    for (const auto& node : nodes)
        complete.push_back(node->IsComplete);
    IsAvailable.Follow(RXExt::CombineLatestAnyTrue(complete));
}

} // namespace Quorvel::Tillwick
