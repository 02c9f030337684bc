#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/tasks/Routine.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

// Fireworks for the end of a harvest: bursts at random places around this object, with a rising sound.
class HarvestEndAnimation : public Kiln::Component, public Kiln::Global {
public:
    static void Describe(Kiln::ClassInfo& info);
    void SpawnParticles() { Play(Spawn()); }

private:
    Kiln::Routine Spawn();

    Kiln::Need<const GameInstantiator> _instantiator{*this};
    ObjectTemplate _collectParticles; // bursts by itself
    float _radius = 450;
};

} // namespace Quorvel::Tillwick
