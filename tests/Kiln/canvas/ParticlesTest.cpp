#include "Kiln/canvas/Particles.h"

#include "Kiln/TestEngine.h"
#include "Kiln/engine/Redraw.h"

using namespace Kiln;

class ParticlesTest : public EngineTest {
protected:
    // Returns whether anything asked for a redraw in this time.
    bool Changes(double seconds) {
        TakeRedrawRequest();
        Play(seconds);
        return TakeRedrawRequest();
    }

    Particles& particles = engine.world.Make("Dust").AddComponent<Particles>();
};

TEST_F(ParticlesTest, ABurstFadesAndThenNothingIsRedrawn) {
    EXPECT_FALSE(Changes(0.1));
    particles.Burst(10);
    EXPECT_EQ(particles.CountInAir(), 10U);
    EXPECT_TRUE(Changes(0.4));
    EXPECT_EQ(particles.CountInAir(), 10U);
    Play(0.2);
    EXPECT_EQ(particles.CountInAir(), 0U);
    EXPECT_FALSE(Changes(0.1));
}

TEST_F(ParticlesTest, ParticlesKeepComingWhileShown) {
    particles.SetRate(100);
    Play(2);
    EXPECT_NEAR(particles.CountInAir(), 50, 3);
    particles.Object().SetActive(false);
    EXPECT_FALSE(Changes(0.1));
    particles.Object().SetActive(true);
    Play(2);
    EXPECT_NEAR(particles.CountInAir(), 50, 3);
    particles.SetRate(0);
    Play(0.6);
    EXPECT_FALSE(Changes(0.1));
}
