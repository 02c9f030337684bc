#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/progression/research/TechTreeNodeState.h"

namespace Quorvel::Tillwick {

// A place in the research tree with one view on it, which is made anew when the tree has been reset: by then
// the animation of that has hidden the old one.
class TechTreeViewContainer : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

protected:
    // Runs the function now and after each reset.
    void KeepView(const std::function<void()>& make);
    // Makes the view, with what it shows, in the place of the one that is there.
    void ReplaceView(const GameInstantiator::Bindings& context);

    Kiln::Need<const TechTreeNodeStates> _nodes{*this};

private:
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<const TechTreeRunner> _runner{*this};
    ObjectTemplate _view;
};

} // namespace Quorvel::Tillwick
