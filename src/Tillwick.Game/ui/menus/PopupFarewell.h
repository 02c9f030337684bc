#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

// Shows a closed popup leaving, as a picture of its panel. The popup itself closes at once, so that the farm
// can be tapped.
class PopupFarewell : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnDisabled() override;

private:
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Ref<Kiln::SceneObject> _panel;
    ObjectTemplate _leaving; // animates its child "picture"
};

} // namespace Quorvel::Tillwick
