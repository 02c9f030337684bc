#pragma once

#include "Tillwick.Game/progression/research/tree/TechTreeViewContainer.h"

namespace Quorvel::Tillwick {

// Where a research node stands. Without such a node it stays empty.
class TechTreeStatePrefabContainer : public TechTreeViewContainer {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;
    void InstantiateNode(const std::shared_ptr<TechTreeNodeState>& node);

    std::string nodeId; // if empty, the object has the node's name
};

} // namespace Quorvel::Tillwick
