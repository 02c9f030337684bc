#pragma once

#include "Kiln/motion/Animator.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/tasks/Routine.h"
#include "Tillwick.Audio/RisingSound.h"
#include "Tillwick.Core/ui/SlerpManager.h"

namespace Quorvel::Tillwick {

class HarvestManager;
class HarvestPostEventUIAnim;

// The tractor. Its animator drives it; when it has brought the seeds of a harvest, they pour into their
// counter.
class TractorAnimator : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    void SetTrigger(const std::string& name) const { Get<Kiln::Animator>()->SetTrigger(name); }
    // The tractor has come to a stand with the seeds.
    void AnimationStartEvent();

private:
    Kiln::Routine PourSeeds();

    Kiln::Ref<HarvestManager> _harvest;
    Kiln::Ref<HarvestPostEventUIAnim> _profit;
    Kiln::Ref<SlerpManager> _seedSlerps;
    Kiln::Ref<Kiln::SceneObject> _seeds; // in the cart
    Kiln::Ref<RisingSound> _eventAudio;
};

} // namespace Quorvel::Tillwick
