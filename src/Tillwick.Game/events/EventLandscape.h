#pragma once

#include "Kiln/canvas/Sprite.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

class EventState;

// The land around the farm. On an event's farm, the template of its location replaces the scene's objects
// here, and the tractor gets the location's picture.
class EventLandscape : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

private:
    Kiln::Need<const EventState> _farm{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Ref<Kiln::SceneObject> _beds; // also gets the flying things, so that they are above the beds
    Kiln::Ref<Kiln::Sprite> _tractor;
};

} // namespace Quorvel::Tillwick
