#pragma once

#include "Tillwick.Game/progression/research/tree/TechTreePath.h"
#include "Tillwick.Game/progression/research/tree/TechTreeViewContainer.h"

namespace Quorvel::Tillwick {

// Stretches a path of the research tree from its first node to its last one. Finds them among its siblings,
// by id.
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
