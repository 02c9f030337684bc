/*
 * Sends pooled particles to the target, either as a timed sequence or, from world to world, as a
 * single one. Each launch takes a particle from the pool and hands it the current time, animator
 * and trigger. From then on the particle moves by itself and sets the trigger on arrival.
 */
#include "Tillwick.Core/ui/SlerpManager.h"

#include "Kiln/objects/Class.h"

namespace Quorvel {

static const Kiln::Listed<SlerpManager> listed;

void SlerpManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SlerpManager>(info)
        .Field("UiCamera", &SlerpManager::UiCamera)
        .Field("TargetAnimator", &SlerpManager::TargetAnimator)
        .Field("Target", &SlerpManager::Target)
        .Field("Pool", &SlerpManager::Pool)
        .Field("time", &SlerpManager::time)
        .Field("Trigger", &SlerpManager::Trigger);
}

void SlerpManager::SlerpFromHud(Kiln::Vector3 position, int count) {
    // The target's position and the flight are read at each launch, so later particles aim at
    // where the target is by then.
    LaunchInSequence(count, [this, position](SlerpParticle& particle) {
        particle.SlerpParticlesToUI(position, Target->transform.Position(), Flight());
    });
}

void SlerpManager::SlerpFromWorld(Kiln::Vector3 position, int count) {
    // The world point is also converted at each launch: if the main camera moves meanwhile, later
    // particles start elsewhere on the screen.
    LaunchInSequence(count, [this, position](SlerpParticle& particle) {
        particle.SlerpParticlesToUI(position, Target->transform.Position(), Flight(), *UiCamera);
    });
}

// Launches the particles one after the other, the first one at once.
void SlerpManager::LaunchInSequence(int count, const std::function<void(SlerpParticle&)>& launch) {
    constexpr double secondsBetween = 0.035;
    // StartWith supplies the launch at once and counts towards Take: a count of 3 launches at 0,
    // 0.035 and 0.07 seconds.
    Add(Kiln::Interval(secondsBetween)
            .StartWith(0)
            .Take(count)
            .TakeUntil(Object().WhenDisabled())
            .Subscribe([this, launch](std::int64_t) {
                // A turn that finds no free particle is skipped, not made up for later.
                if (auto* particle = Pool->GetPooledComponent<SlerpParticle>()) launch(*particle);
            }));
}

void SlerpManager::SlerpFromWorldToWorld(Kiln::Vector3 position) {
    if (auto* particle = Pool->GetPooledComponent<SlerpParticle>())
        particle->SlerpParticlesToWorld(position, Target->transform.Position(), Flight(), *UiCamera);
}

} // namespace Quorvel
