#include "Kiln/base/Random.h"
#include "Kiln/motion/Animator.h"
#include "Kiln/objects/Class.h"

namespace Quorvel {

namespace {

// Starts the animator of its object at a random point of the first timeline, so that several equal ones don't
// move in step.
class RandomAnimationFrameOnEnable : public Kiln::Component {
    void OnCreated() override {
        Add(Object().WhenEnabled().Subscribe(
            [this](bool) { Get<Kiln::Animator>()->SkipTo(Kiln::Random::ForEffects().Between(0, 1)); }));
    }
};
const Kiln::Listed<RandomAnimationFrameOnEnable> listed;

} // namespace

} // namespace Quorvel
