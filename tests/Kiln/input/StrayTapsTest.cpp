#include "Kiln/input/StrayTaps.h"
#include "Kiln/base/EnumText.h"

#include "Kiln/TestEngine.h"

using namespace Kiln;

namespace {

class StrayTapsTest : public EngineTest {
protected:
    // Taps this object, or nothing if it is null. Returns whether the tap counts.
    bool Counts(SceneObject* target, QuickTaps taken = QuickTaps::Each, Vector2 place = {}) {
        return !taps.IsStray({MainThreadUnscaled().Now(), place, target, taken});
    }

    StrayTaps taps;
};

} // namespace

TEST_F(StrayTapsTest, EachObjectDecidesWhichQuickTapsCount) {
    const struct {
        QuickTaps taken;
        bool makesWay; // whether each tap that counts replaces the object by a new one
        double pause;
        std::string counted;
    } cases[] = {
        {QuickTaps::Each, false, 0.1, "xxxxxx"},         {QuickTaps::Each, true, 0.25, "x.x.x."},
        {QuickTaps::First, false, 0.25, "x....."},       {QuickTaps::OnNext, true, 0.1, "xxxxxx"},
        {QuickTaps::OnNextInTime, true, 0.35, "x.xxxx"}, {QuickTaps::OnNextInTime, true, 0.15, "x..xxx"},
        {QuickTaps::None, false, 0.35, "x....."},        {QuickTaps::None, true, 0.45, "xxxxxx"},
    };
    for (const auto& [taken, makesWay, pause, expected] : cases) {
        auto* thing = &engine.world.Make("Thing");
        std::string counted;
        for (int i = 0; i < 6; ++i) {
            const bool counts = Counts(thing, taken);
            counted += counts ? 'x' : '.';
            if (counts && makesWay) thing = &engine.world.Make("Next");
            Play(pause);
        }
        EXPECT_EQ(counted, expected) << EnumText(taken) << " " << pause;
        Play(1);
    }
}

TEST_F(StrayTapsTest, AQuickTapNearTheLastOneDoesNotHitAnotherObject) {
    auto &button = engine.world.Make("Button"), &popup = engine.world.Make("Popup");
    EXPECT_TRUE(Counts(&button));
    EXPECT_FALSE(Counts(&popup, QuickTaps::Each, {80, 0}));
    EXPECT_TRUE(Counts(&popup, QuickTaps::Each, {100, 0}));
    EXPECT_FALSE(Counts(&button, QuickTaps::None, {500, 0}));
    Play(1);
    EXPECT_TRUE(Counts(&button, QuickTaps::First));
    EXPECT_FALSE(Counts(&button, QuickTaps::First, {300, 0})); // elsewhere on a wide button
    Play(1);
    EXPECT_TRUE(Counts(&button));
    time.Play(engine, 0.4, 1.0 / 15); // the tap may have come up to a frame earlier, so it is still quick
    EXPECT_FALSE(Counts(&popup));
}

TEST_F(StrayTapsTest, ALongPressThatBouncesIsOneTap) {
    for (const auto taken : {QuickTaps::None, QuickTaps::OnNextInTime, QuickTaps::Each})
        for (const double frame : {1.0 / 60, 1.0 / 15}) {
            const auto countsAfter = [&](double pause) {
                EXPECT_TRUE(Counts(&engine.world.Make("Thing"), taken));
                time.Play(engine, 0.6, frame);
                taps.NoteRelease();
                time.Play(engine, pause, frame);
                const bool counts = Counts(&engine.world.Make("Next"), taken);
                Play(1);
                return counts;
            };
            EXPECT_FALSE(countsAfter(0.05)) << EnumText(taken) << " " << frame;
            EXPECT_FALSE(countsAfter(0.13)) << EnumText(taken) << " " << frame;
            EXPECT_TRUE(countsAfter(0.2)) << EnumText(taken) << " " << frame;
        }
}

TEST_F(StrayTapsTest, TapsAreIgnoredUntilAPauseWhenSomethingOpensByItself) {
    auto& thing = engine.world.Make("Thing");
    const auto countedAfter = [&](double pause) {
        double time = 0;
        for (; time < 3 && !Counts(&thing); time += pause)
            Play(pause);
        Play(1);
        return time;
    };
    taps.AwaitPause();
    EXPECT_NEAR(countedAfter(0.45), 0.45, 0.01);
    taps.AwaitPause();
    EXPECT_NEAR(countedAfter(0.3), 1.2, 0.01); // taps are ignored for a second at most
    taps.AwaitPause(0.8, StrayTaps::forever);
    EXPECT_NEAR(countedAfter(0.85), 0.85, 0.01);
    taps.AwaitPause(0.8, StrayTaps::forever);
    EXPECT_GE(countedAfter(0.7), 3);
}
