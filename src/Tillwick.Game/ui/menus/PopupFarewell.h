#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

// Lets a popup leave after it has closed: what is seen then is a picture of its panel. So the farm answers a
// finger at once.
class PopupFarewell : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const GameInstantiator& instantiator) { _instantiator = &instantiator; }
    static constexpr auto Injection = &PopupFarewell::Init;
    void OnDisabled() override;

private:
    const GameInstantiator* _instantiator = nullptr;
    Kiln::Ref<Kiln::SceneObject> _panel;
    ObjectTemplate _leaving; // plays the farewell on its child "picture"
};

} // namespace Quorvel::Tillwick
