#include "Tillwick.Game/ui/parts/TransitionAnimator.h"

#include "Kiln/TestEngine.h"

using namespace Quorvel::Tillwick;
using states = TransitionAnimator::states;

namespace {

class TransitionAnimatorTest : public Kiln::EngineTest {
protected:
    TransitionAnimatorTest() { clouds.Init(); }
    states State() const { return clouds.State.Value(); }

    TransitionAnimator& clouds = engine.world.Make("cloudParent").AddComponent<TransitionAnimator>();
};

} // namespace

TEST_F(TransitionAnimatorTest, TheNextStateComesHalfASecondAfterEachAnimation) {
    clouds.StartTransition();
    Play(1);
    clouds.Started();
    clouds.Finished(); // ignored at this point
    Play(0.45);
    EXPECT_EQ(State(), states::animation_started);
    Play(0.1);
    EXPECT_EQ(State(), states::started);
    int notices = 0;
    const auto late = clouds.OnceStarted().Subscribe([&](states) { ++notices; });
    EXPECT_EQ(notices, 1);
    clouds.EndTransition();
    clouds.Started();
    clouds.Finished();
    Play(0.55);
    EXPECT_EQ(State(), states::finished);
    Play(10);
    EXPECT_EQ(State(), states::finished);
}

TEST_F(TransitionAnimatorTest, AMissingAnimationDelaysItOnlyBriefly) {
    clouds.StartTransition();
    clouds.EndTransition();
    Play(2.45);
    EXPECT_EQ(State(), states::finish);
    Play(0.1);
    EXPECT_EQ(State(), states::started);
    Play(2.4);
    EXPECT_EQ(State(), states::started);
    Play(0.1);
    EXPECT_EQ(State(), states::finished);
}
