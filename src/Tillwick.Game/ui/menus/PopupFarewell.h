#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

// Lets a popup leave after it has closed: what is seen then is a picture of its panel. So the farm answers a
// finger at once.
class PopupFarewell : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnDisabled() override;

private:
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Ref<Kiln::SceneObject> _panel;
    ObjectTemplate _leaving; // plays the farewell on its child "picture"
};

} // namespace Quorvel::Tillwick
