#pragma once

#include "Kiln/motion/Animator.h"
#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class HarvestManager;

// The tractor, moved by its animator. When it has brought the seeds of a harvest, they fly to their counter.
class TractorAnimator : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    void SetTrigger(const std::string& name) const { Get<Kiln::Animator>()->SetTrigger(name); }
    // Called when the tractor has stopped with the seeds.
    void AnimationStartEvent();

private:
    Kiln::Ref<HarvestManager> _harvest;
};

} // namespace Quorvel::Tillwick
