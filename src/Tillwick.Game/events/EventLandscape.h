#pragma once

#include "Kiln/canvas/Sprite.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

class EventState;

// The land around the farm. Events take place elsewhere: on their farms, the template of the location takes
// the place of what the scene has here, and the tractor is the one that they have there.
class EventLandscape : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

private:
    Kiln::Need<const EventState> _farm{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Ref<Kiln::SceneObject> _beds; // what flies in the air flies over them
    Kiln::Ref<Kiln::Sprite> _tractor;
};

} // namespace Quorvel::Tillwick
