#pragma once

#include "Tillwick.Game/progression/research/tree/TechTreePath.h"
#include "Tillwick.Game/progression/research/tree/TechTreeViewContainer.h"

namespace Quorvel::Tillwick {

// Where a path of the research tree runs: from the first of its nodes to the last one, whose places are named
// as they are and stand beside it.
class TechTreePathContainer : public TechTreeViewContainer {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;
    void InstantiatePath(const TechTreePathNodes& nodes);

    std::vector<std::string> nodeIds;

private:
    void SpanBetweenNodes();
};

} // namespace Quorvel::Tillwick
