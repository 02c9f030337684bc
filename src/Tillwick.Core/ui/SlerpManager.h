#pragma once

#include "Tillwick.Core/scene/PoolManager.h"
#include "Tillwick.Core/ui/SlerpParticle.h"

namespace Quorvel {

// Lets what the player collects fly to its counter, which answers each hit.
class SlerpManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // From a point of the user interface, or from where the main camera sees a point of the world.
    void SlerpFromHud(Kiln::Vector3 position);
    void SlerpFromWorld(Kiln::Vector3 position);
    // To a target that stands in the world too.
    void SlerpFromWorldToWorld(Kiln::Vector3 position);

    Kiln::Ref<Kiln::Camera> UiCamera;
    Kiln::Ref<Kiln::Animator> TargetAnimator; // may be absent
    Kiln::Ref<Kiln::SceneObject> Target;
    Kiln::Ref<PoolManager> Pool; // of particles; while it has none left, nothing flies
    float time = 0.5F;           // in seconds
    std::string Trigger = "Coinhit";

private:
    SlerpFlight Flight() const { return {time, TargetAnimator, Trigger, true}; }
};

} // namespace Quorvel
