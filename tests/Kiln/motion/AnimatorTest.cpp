/*
 * Plays timelines on an Animator in a test engine and checks what they raise, where they lead and
 * how they move objects. Moments add names to a list of calls, transitions switch between
 * timelines by triggers, numbers, flags or the end of a timeline, and tracks change a transform
 * along a curve. Time passes only through the frames that a test runs. Objects with tracks are
 * hidden while they are set up, so that their animator starts with its timelines in place.
 */
#include "Kiln/motion/Animator.h"
#include "Kiln/base/Log.h"

#include "Kiln/TestEngine.h"

using namespace Kiln;

using Calls = std::vector<std::string>;

namespace {

class AnimatorTest : public EngineTest {
protected:
    // Each moment records the timeline's name and its time in tenths of a second, so 0.5 in "open"
    // gives "open5". The subscription is made before the moment is copied into the timeline, so
    // the copy has to reach the same subscriber.
    Timeline MakeTimeline(const std::string& name, float length, const std::vector<float>& moments) {
        Timeline timeline;
        timeline.Name = name;
        timeline.Length = length;
        for (const float at : moments) {
            Moment moment;
            moment.At = at;
            moment.Calls.Raised()
                .Subscribe([this, name, at](NoValue) {
                    calls.push_back(name + std::to_string(std::lround(at * 10)));
                })
                .AddTo(object);
            timeline.Moments.push_back(moment);
        }
        return timeline;
    }

    // Must stand before animator, because members are initialised in this order and the next one
    // uses it.
    SceneObject& object = engine.world.Make("Door");
    Animator& animator = object.AddComponent<Animator>();
};

} // namespace

TEST_F(AnimatorTest, ALongFrameRaisesEachMomentOfATimelineOnce) {
    animator.Timelines = {MakeTimeline("open", 1, {0, 0.5, 1})};
    engine.RunFrame(0.2);
    // This frame jumps far past the end, yet it must raise the moments at 0.5 and 1 once each, and
    // the frame after it nothing more.
    engine.RunFrame(30);
    engine.RunFrame(1);
    EXPECT_EQ(calls, (Calls{"open0", "open5", "open10"}));
    EXPECT_TRUE(animator.HasEnded());
    calls.clear();
    animator.Timelines[0].Loop = true;
    animator.Play("open");
    for (int i = 0; i < 5; ++i)
        engine.RunFrame(0.45);
    // Five frames of 0.45 make 2.25 seconds, which is two full rounds and the start of a third.
    // The end of one round and the beginning of the next are both raised.
    EXPECT_EQ(calls, (Calls{"open0", "open5", "open10", "open0", "open5", "open10", "open0"}));
}

TEST_F(AnimatorTest, TransitionsFollowTriggersNumbersAndTheEndOfATimeline) {
    animator.Timelines = {MakeTimeline("rest", 1, {}), MakeTimeline("hit", 1, {}),
                          MakeTimeline("big", 1, {})};
    animator.Timelines[0].Loop = true;
    // Each entry names where it starts, where it leads and its condition; "any" starts from
    // whichever timeline is playing.
    animator.Transitions = {{"any", "hit", "Coinhit"}, {"hit", "rest", "end"}, {"rest", "big", "Level > 2"}};
    Frame();
    animator.SetTrigger("Coinhit");
    Frame();
    EXPECT_EQ(animator.Current(), "hit");
    Play(0.5);
    animator.SetTrigger("Coinhit"); // again, from its beginning
    // Without the restart 1.3 seconds would have passed and the one-second timeline would be over.
    // After another 0.4 it is.
    Play(0.8);
    EXPECT_EQ(animator.Current(), "hit");
    Play(0.4);
    EXPECT_EQ(animator.Current(), "rest");
    animator.SetInteger("Level", 3);
    Frame(3);
    EXPECT_EQ(animator.Current(), "big");
    object.SetActive(false);
    // Showing the object again begins with the first timeline.
    object.SetActive(true);
    Frame();
    EXPECT_EQ(animator.Current(), "rest");
}

TEST_F(AnimatorTest, CircularOrInvalidTransitionsDoNotHangTheFrame) {
    animator.Timelines = {MakeTimeline("left", 1, {}), MakeTimeline("right", 1, {})};
    // While Windy is set, left and right lead to each other without end, so a frame must limit how
    // many transitions it follows. No timeline is called "up".
    animator.Transitions = {{"left", "right", "Windy"}, {"right", "left", "Windy"}, {"any", "up", "Windy"}};
    const LogSink log;
    animator.SetBool("Windy", true);
    Frame();
    animator.Transitions.erase(animator.Transitions.begin(), animator.Transitions.begin() + 2);
    Frame(3);
    // The unknown name is reported once and not in each frame.
    ASSERT_EQ(log.Entries().size(), 1U);
    EXPECT_EQ(log.Entries()[0].text, "Door has no timeline \"up\".");
}

TEST_F(AnimatorTest, TracksMoveTheObjectFromWhereItStands) {
    object.SetActive(false);
    auto& leaf = engine.world.Make("Leaf");
    leaf.transform.SetLocalPosition({10, 0, 0});
    leaf.transform.SetLocalScale({2, 2, 1});
    auto& second = engine.world.Make("Wind");
    second.SetActive(false);
    auto& wind = second.AddComponent<Animator>();
    Timeline timeline;
    timeline.Tracks = {{leaf, TrackProperty::X, Curve::FromText("0:0 1:4"), {}, {}},
                       {leaf, TrackProperty::ScaleY, Curve::FromText("0:1 1:0.5"), {}, {}}};
    wind.Timelines = {timeline};
    second.SetActive(true);
    engine.RunFrame(0.5);
    // At half time X has the offset 2, which is added to 10, while ScaleY has the factor 0.75,
    // which turns 2 into 1.5.
    EXPECT_EQ(leaf.transform.LocalPosition(), (Vector3{12, 0, 0}));
    EXPECT_EQ(leaf.transform.LocalScale(), (Vector3{2, 1.5F, 1}));
}

TEST_F(AnimatorTest, AnAnimatedObjectKeepsItsAnchorWhenTheWindowIsResized) {
    object.transform.SetSizeDelta({100, 200});
    auto& sign = engine.world.Make("Sign", &object);
    sign.SetActive(false);
    // Hangs from the middle of the parent's upper edge, 10 below it. Local positions count from
    // the parent's centre, so that is 100 - 10 for a height of 200.
    sign.transform.SetAnchors({{0.5F, 1}, {0.5F, 1}, {0.5F, 1}, {0, -10}});
    auto& swing = sign.AddComponent<Animator>();
    Timeline timeline;
    timeline.Tracks = {{sign, TrackProperty::Y, Curve::FromText("0:0 1:4"), {}, {}}};
    swing.Timelines = {timeline};
    sign.SetActive(true);
    engine.RunFrame(0.5);
    EXPECT_EQ(sign.transform.LocalPosition().y, 100 - 10 + 2);
    object.transform.SetSizeDelta({100, 300});
    engine.RunFrame(0.5);
    // The curve's offset is added to the place that the anchors give now, not to the one at the
    // start.
    EXPECT_EQ(sign.transform.LocalPosition().y, 150 - 10 + 4);
}

TEST_F(AnimatorTest, AnInterruptedAnimationJumpsToItsEnd) {
    auto& crop = engine.world.Make("Crop");
    crop.SetActive(false);
    auto& fall = crop.AddComponent<Animator>();
    Timeline drop;
    drop.Name = "Drop";
    drop.Tracks = {{crop, TrackProperty::Y, Curve::FromText("0:200 1:0"), {}, {}}};
    // The first timeline is the one that plays when the object is shown, so "rest" keeps Drop from
    // starting by itself.
    fall.Timelines = {MakeTimeline("rest", 0, {}), drop, MakeTimeline("Touched", 0.3F, {})};
    crop.SetActive(true);
    fall.Play("Drop");
    engine.RunFrame(0.5);
    EXPECT_EQ(crop.transform.LocalPosition().y, 100);
    fall.Play("Touched");
    // Playing another timeline must put the crop where Drop would have ended, or it would hang in
    // the air at 100.
    EXPECT_EQ(crop.transform.LocalPosition().y, 0);
    fall.Play("Drop");
    engine.RunFrame(0.5);
    // Hiding interrupts Drop in the same way.
    crop.SetActive(false);
    crop.SetActive(true);
    EXPECT_EQ(crop.transform.LocalPosition().y, 0);
    EXPECT_EQ(fall.Current(), "rest");
}
