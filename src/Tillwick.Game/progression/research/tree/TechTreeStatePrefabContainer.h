#pragma once

#include "Tillwick.Game/progression/research/tree/TechTreeViewContainer.h"

namespace Quorvel::Tillwick {

// The place of a research node. It stays empty if the node doesn't exist.
class TechTreeStatePrefabContainer : public TechTreeViewContainer {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;
    void InstantiateNode(const std::shared_ptr<TechTreeNodeState>& node);

    std::string nodeId; // if empty, the object's name is the id
};

} // namespace Quorvel::Tillwick
