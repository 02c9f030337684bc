#pragma once

#include "Tillwick.Core/scene/PoolManager.h"
#include "Tillwick.Core/ui/SlerpParticle.h"

namespace Quorvel {

// Lets what the player collects fly to its counter, which answers each hit.
class SlerpManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // From a point of the user interface, or from where the main camera sees a point of the world. Several
    // fly in a row, so that the counter is hit like a drum; those that are still to come stay away once it is
    // hidden.
    void SlerpFromHud(Kiln::Vector3 position, int count = 1);
    void SlerpFromWorld(Kiln::Vector3 position, int count = 1);
    // To a target that stands in the world too.
    void SlerpFromWorldToWorld(Kiln::Vector3 position);

    Kiln::Ref<Kiln::Camera> UiCamera;
    Kiln::Ref<Kiln::Animator> TargetAnimator; // may be absent
    Kiln::Ref<Kiln::SceneObject> Target;
    Kiln::Ref<PoolManager> Pool; // of particles; while it has none left, nothing flies
    float time = 0.5F;           // in seconds
    std::string Trigger = "Coinhit";

private:
    void InARow(int count, const std::function<void(SlerpParticle&)>& launch);
    SlerpFlight Flight() const { return {time, TargetAnimator, Trigger, true}; }
};

} // namespace Quorvel
