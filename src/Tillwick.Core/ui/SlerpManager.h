#pragma once

#include "Tillwick.Core/scene/PoolManager.h"
#include "Tillwick.Core/ui/SlerpParticle.h"

namespace Quorvel {

// Lets what the player collects fly to its counter, and triggers an animation there.
class SlerpManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // Starts at a point of the user interface, or where the main camera sees a point of the world. Several
    // particles fly one after the other. Hiding this object cancels those that haven't started.
    void SlerpFromHud(Kiln::Vector3 position, int count = 1);
    void SlerpFromWorld(Kiln::Vector3 position, int count = 1);
    // Flies to a target that is also in the world.
    void SlerpFromWorldToWorld(Kiln::Vector3 position);

    Kiln::Ref<Kiln::Camera> UiCamera;
    Kiln::Ref<Kiln::Animator> TargetAnimator; // may be absent
    Kiln::Ref<Kiln::SceneObject> Target;
    Kiln::Ref<PoolManager> Pool; // of particles; if none is free, nothing flies
    float time = 0.5F;           // in seconds
    std::string Trigger = "Coinhit";

private:
    void LaunchInSequence(int count, const std::function<void(SlerpParticle&)>& launch);
    SlerpFlight Flight() const { return {time, TargetAnimator, Trigger, true}; }
};

} // namespace Quorvel
