#include "Kiln/TestEngine.h"
#include "Kiln/canvas/Camera.h"
#include "Kiln/canvas/Stage.h"
#include "Kiln/input/Input.h"
#include "Tillwick.Core/touch/AndroidBackButton.h"
#include "Tillwick.Core/touch/ButtonHold.h"
#include "Tillwick.Core/touch/TouchDetectorManager.h"
#include "Tillwick.Core/ui/MenuBackgroundCloser.h"

using namespace Quorvel;
using namespace Kiln;

namespace {

using Calls = std::vector<std::string>;

// Objects of 100 units around the middle of the screen.
class TouchTest : public EngineTest {
protected:
    TouchTest() {
        engine.world.Make("Camera").AddComponent<Camera>();
        container->BindInstance(runner);
        container->BindInstance(detector);
    }
    ~TouchTest() override { engine.world.ClearScene(); } // its objects use the services below
    SceneObject& Make(const std::string& name) {
        auto& object = engine.world.Make(name);
        object.transform.SetAnchors({});
        object.Inject(container);
        return object;
    }
    Button& MakeButton(const std::string& name) {
        auto& button = Make(name).AddComponent<Button>();
        button.Object().AddComponent<Touchable>();
        button.OnClick.Raised().Subscribe([this, name](NoValue) { calls.push_back(name); }).AddTo(button);
        return button;
    }
    void Tap() {
        input.PressAt({540, 960});
        input.ReleaseAt({540, 960});
        input.Deliver();
    }

    const std::shared_ptr<Container> container = Container::Make();
    BackButtonRunner runner;
    TouchDetector detector;
    Stage stage{engine.world};
    Input input{[this](Vector2 position) { return stage.Hit(position); }};
};

} // namespace

TEST_F(TouchTest, TheBackKeyGoesToTheLastOpenedWindow) {
    runner.InvokeAction(); // nothing is open
    auto& menu = MakeButton("menu").Object();
    menu.AddComponent<AndroidBackButton>();
    auto& popup = MakeButton("popup").Object();
    popup.AddComponent<AndroidBackButton>();
    popup.Get<Button>()->OnClick.Raised().Subscribe([&](NoValue) { popup.SetActive(false); }).AddTo(popup);
    runner.InvokeAction(); // closes the popup
    runner.InvokeAction();
    popup.SetActive(true);
    menu.SetActive(false);
    menu.SetActive(true);
    runner.InvokeAction();
    EXPECT_EQ(calls, (Calls{"popup", "menu", "menu"}));
}

TEST_F(TouchTest, TouchesAreReportedAndStillReachTheButton) {
    MakeButton("button");
    Make("detector").AddComponent<TouchDetectorManager>();
    int touches = 0;
    const auto subscription = detector.ScreenTouched.Subscribe([&](bool) { ++touches; });
    Tap();
    EXPECT_GT(touches, 0);
    EXPECT_EQ(calls, (Calls{"button"}));
}

TEST_F(TouchTest, AHeldButtonRepeats) {
    auto& hold = MakeButton("button").Object().AddComponent<ButtonHold>();
    std::int64_t sum = 0;
    hold.OnHold.Raised().Subscribe([&](std::int64_t amount) { sum += amount; }).AddTo(hold);
    input.PressAt({540, 960});
    input.Deliver();
    EXPECT_EQ(sum, 1);
    Play(1.5);
    EXPECT_GT(sum, 40);
    EXPECT_LT(sum, 101);
}

TEST_F(TouchTest, ATapBesideAMenuAndTheBackKeyCloseItUnlessThePlayerMustAnswer) {
    auto& close = MakeButton("close");
    auto& background = Make("background");
    background.AddComponent<Touchable>();
    background.AddComponent<MenuBackgroundCloser>().backButton = close;
    background.SetActive(false);
    background.AddComponent<AndroidBackButton>().Button = close;
    background.SetActive(true);
    Tap();
    runner.InvokeAction();
    EXPECT_EQ(calls, (Calls{"close", "close"}));
    close.Object().SetActive(false);
    Tap();
    runner.InvokeAction();
    EXPECT_EQ(calls.size(), 2U);
}
