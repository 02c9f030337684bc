#include "Tillwick.Core/touch/HeldButtons.h"
#include "Kiln/TestEngine.h"
#include "Kiln/canvas/Graphic.h"
#include "Kiln/input/Input.h"

using namespace Quorvel;
using namespace Kiln;

namespace {

struct Area : Graphic {
    void Draw(Painter&) const override {}
};

// A button under the leftmost 50 pixels of the screen.
class HeldButtonsTest : public EngineTest {
protected:
    HeldButtonsTest() : button(engine.world.Make("Button").AddComponent<Button>()) {
        area = &button.Object().AddComponent<Area>();
        RXExt::OnButtonHeldEventsAsObservable(button)
            .Subscribe([this](const ButtonHoldEvent& event) {
                if (event.Type == ButtonHoldType::Hold) return void(held += event.Amount);
                calls.push_back(event.Type == ButtonHoldType::Down ? "down" : "up");
            })
            .AddTo(button);
    }
    void Press(float x = 10) { input.PressAt({x, 0}), input.Deliver(); }
    void Move(float x) { input.MoveTo({x, 0}), input.Deliver(); }
    void Release(float x = 10) { input.ReleaseAt({x, 0}), input.Deliver(); }

    Button& button;
    Area* area;
    Input input{[this](Vector2 position) -> Graphic* { return position.x < 50 ? area : nullptr; }};
    std::int64_t held = 0;
};

using Calls = std::vector<std::string>;

} // namespace

TEST_F(HeldButtonsTest, RepeatsFasterAndFasterUntilTheRelease) {
    Press();
    Play(0.45);
    EXPECT_EQ(held, 0);
    Play(0.1);
    EXPECT_GT(held, 0);
    Play(9.45);
    EXPECT_GT(held, 3500); // fewer than 5010, because each frame rounds its repetitions down
    EXPECT_LT(held, 5010);
    Release();
    const auto before = held;
    Play(1);
    EXPECT_EQ(held, before);
    EXPECT_EQ(calls, (Calls{"down", "up"}));
}

TEST_F(HeldButtonsTest, EndsWhenTheFingerLeavesOrTheButtonIsHidden) {
    Press();
    Move(80);
    EXPECT_EQ(calls, (Calls{"down", "up"}));
    Move(10); // back on it, still pressed
    Release();
    EXPECT_EQ(calls, (Calls{"down", "up", "down", "up"}));
    calls.clear();
    Press();
    button.Object().SetActive(false);
    Frame(2);
    EXPECT_EQ(calls, (Calls{"down", "up"}));
    Release();
    button.Object().SetActive(true);
    button.SetInteractable(false);
    Press(); // on a disabled button
    Release();
    EXPECT_EQ(calls, (Calls{"down", "up"}));
}

TEST_F(HeldButtonsTest, ACurveThatReachesZeroIsAnError) {
    std::string error;
    const auto subscription =
        RXExt::AnimationCurveObservable(Curve::Linear(0, 0, 1, 1))
            .Subscribe([](std::int64_t) {}, [&](const std::exception_ptr& e) { error = ErrorMessage(e); });
    EXPECT_EQ(error, "Use curves that won't produce zeros, will cause infinite wait time.");
}
