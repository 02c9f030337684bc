#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/progression/research/TechTreeNodeState.h"

namespace Quorvel::Tillwick {

// The place of a node or path in the research tree. After a reset, creates its view again once the animation
// has hidden the old one.
class TechTreeViewContainer : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

protected:
    // Runs the function now and after each reset.
    void RunNowAndAfterResets(const std::function<void()>& make);
    // Replaces the current view with a new one, which finds its data in the context.
    void ReplaceView(const GameInstantiator::Bindings& context);

    Kiln::Need<const TechTreeNodeStates> _nodes{*this};

private:
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<const TechTreeRunner> _runner{*this};
    ObjectTemplate _view;
};

} // namespace Quorvel::Tillwick
