#include "Kiln/base/Random.h"
#include "Kiln/motion/Animator.h"
#include "Kiln/objects/Class.h"

namespace Quorvel {

namespace {

// Lets the animator of its object begin anywhere in its first timeline, so that several equal ones don't move
// in step.
class RandomAnimationFrameOnEnable : public Kiln::Component {
    void OnCreated() override {
        Add(Object().WhenEnabled().Subscribe(
            [this](bool) { Get<Kiln::Animator>()->SkipTo(static_cast<float>(_random.NextDouble())); }));
    }

    Kiln::Random _random; // its own: what is only looked at changes nothing in the game
};
const Kiln::Listed<RandomAnimationFrameOnEnable> listed;

} // namespace

} // namespace Quorvel
