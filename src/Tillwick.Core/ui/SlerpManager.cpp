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

void SlerpManager::SlerpFromHud(Kiln::Vector3 position) {
    if (auto* particle = Pool->GetPooledComponent<SlerpParticle>())
        particle->SlerpParticlesToUI(position, Target->transform.Position(), Flight());
}

void SlerpManager::SlerpFromWorld(Kiln::Vector3 position) {
    if (auto* particle = Pool->GetPooledComponent<SlerpParticle>())
        particle->SlerpParticlesToUI(position, Target->transform.Position(), Flight(), *UiCamera);
}

void SlerpManager::SlerpFromWorldToWorld(Kiln::Vector3 position) {
    if (auto* particle = Pool->GetPooledComponent<SlerpParticle>())
        particle->SlerpParticlesToWorld(position, Target->transform.Position(), Flight(), *UiCamera);
}

} // namespace Quorvel
