#include "Kiln/input/Input.h"
#include "Kiln/canvas/Graphic.h"
#include "Kiln/canvas/ScreenArea.h"
#include "Kiln/controls/Button.h"
#include "Kiln/controls/ScrollView.h"
#include "Kiln/controls/Slider.h"
#include "Kiln/controls/TextInput.h"
#include "Kiln/controls/Toggle.h"

#include "Kiln/TestEngine.h"

using namespace Kiln;

using Calls = std::vector<std::string>;

namespace {

struct Area : Graphic {
    void Draw(Painter&) const override {}
};

// Touch areas of 100 x 100 pixels, side by side in the world. Each has its own object.
class InputTest : public EngineTest {
protected:
    SceneObject& MakeArea(const std::string& name, float x) {
        auto& object = engine.world.Make(name);
        object.transform.SetRootSize(Vector2{100, 100});
        object.transform.SetLocalPosition({x + 50, 50, 0});
        areas.push_back(&object.AddComponent<Area>());
        return object;
    }
    void Listen(SceneObject& object) {
        const auto tell = [&](const char* what) {
            return [this, what, &object](const PointerEvent&) { calls.push_back(object.Name() + what); };
        };
        PointerDowns(object).Subscribe(tell(" down")).AddTo(object);
        PointerUps(object).Subscribe(tell(" up")).AddTo(object);
        PointerEnters(object).Subscribe(tell(" enter")).AddTo(object);
        PointerExits(object).Subscribe(tell(" exit")).AddTo(object);
        PointerClicks(object).Subscribe(tell(" click")).AddTo(object);
    }
    void Press(float x) { input.PressAt({x, 50}), input.Deliver(); }
    void Move(float x) { input.MoveTo({x, 50}), input.Deliver(); }
    void Release(float x) { input.ReleaseAt({x, 50}), input.Deliver(); }
    void Tap(float x) { Press(x), Release(x); }

    std::vector<Area*> areas;
    Input input{[this](Vector2 position) -> Graphic* {
        for (Area* area : areas)
            if (area->IsActive() &&
                area->IsHit(area->Object().transform.ToLocal({position.x, position.y, 0}).XY()))
                return area;
        return nullptr;
    }};
};

} // namespace

TEST_F(InputTest, AFingerThatSlidesOnEntersTheNextObject) {
    Listen(MakeArea("A", 0));
    Listen(MakeArea("B", 100));
    Move(50); // no finger is down
    Press(50);
    Move(150);
    Release(150);
    EXPECT_EQ(calls, (Calls{"A enter", "A down", "A exit", "B enter", "A up", "B exit"}));
    calls.clear();
    Tap(150);
    EXPECT_EQ(calls, (Calls{"B enter", "B down", "B up", "B click", "B exit"}));
}

TEST_F(InputTest, AQuickSecondTapDoesNotHitANewPopup) {
    auto& popup = MakeArea("Popup", 0);
    popup.SetActive(false);
    auto& button = MakeArea("Button", 0);
    Listen(popup), Listen(MakeArea("Beside", 100));
    PointerClicks(button).Subscribe([&](const auto&) { popup.SetActive(true); }).AddTo(button);
    Tap(50);
    Play(0.2);
    Tap(50);
    EXPECT_EQ(calls, Calls());
    Press(50);
    Move(150);
    Release(150);
    EXPECT_EQ(calls, (Calls{"Beside enter", "Beside exit"})) << "a swipe from the same place";
    Play(0.25);
    calls.clear();
    Tap(50);
    EXPECT_EQ(calls, (Calls{"Popup enter", "Popup down", "Popup up", "Popup click", "Popup exit"}));
}

TEST_F(InputTest, ASmallWindowAllowsQuickTapsOnNearbyButtons) {
    Listen(MakeArea("A", 0)), Listen(MakeArea("B", 100));
    const auto before = ScreenSize().Value();
    ScreenSize().Set({540, 960});
    Tap(65);
    Tap(135);
    ScreenSize().Set(before);
    EXPECT_EQ(std::ranges::count(calls, "B click"), 1);
}

TEST_F(InputTest, AFingerThatTremblesStillTaps) {
    struct Dragged : Component, IPointerDrag {
        void OnDrag(const PointerEvent&) override {}
    };
    auto& object = MakeArea("A", 0);
    object.AddComponent<Dragged>();
    Listen(object);
    const struct {
        Vector2 screen;
        float way;
        int clicks;
    } cases[] = {{{1080, 1920}, 23, 1}, {{1080, 1920}, 25, 0}, {{540, 960}, 13, 1}, {{540, 960}, 15, 0}};
    const auto before = ScreenSize().Value();
    for (const auto& [screen, way, clicks] : cases) {
        ScreenSize().Set(screen);
        calls.clear();
        Press(50);
        Move(50 + way);
        Release(50 + way);
        EXPECT_EQ(std::ranges::count(calls, "A click"), clicks) << screen.x << " " << way;
    }
    ScreenSize().Set(before);
}

TEST_F(InputTest, ACancelledPressClicksNothing) {
    Listen(MakeArea("A", 0));
    Listen(MakeArea("B", 100));
    Press(50);
    input.CancelPress();
    Move(150); // a mouse with no button pressed
    Release(150);
    EXPECT_EQ(calls, (Calls{"A enter", "A down", "A up", "A exit"}));
    Tap(150);
    EXPECT_EQ(calls.back(), "B exit");
}

TEST_F(InputTest, ADisabledButtonDoesNothingButItsObjectIsTapped) {
    auto& object = MakeArea("A", 0);
    auto& button = object.AddComponent<Button>();
    int clicks = 0;
    button.OnClick.Raised().Subscribe([&](NoValue) { ++clicks; }).AddTo(object);
    Listen(object);
    Tap(50), Play(1);
    button.SetInteractable(false);
    Press(50), Play(0.1);
    EXPECT_EQ(object.transform.LocalScale(), (Vector3{1, 1, 1}));
    Release(50);
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(std::ranges::count(calls, "A down"), 2);
}

TEST_F(InputTest, AButtonIsSmallerOnlyWhileItIsPressed) {
    auto& object = MakeArea("A", 0);
    object.AddComponent<Button>();
    Press(50), Play(0.1);
    EXPECT_LT(object.transform.LocalScale().x, 1);
    Release(50), Play(1);
    EXPECT_EQ(object.transform.LocalScale().x, 1);
    Press(50), Play(0.1);
    object.SetActive(false);
    EXPECT_EQ(object.transform.LocalScale().x, 1);
}

TEST_F(InputTest, ADragScrollsAndClicksNoButton) {
    auto& list = MakeArea("List", 0);
    areas.clear();
    auto& scroll = list.AddComponent<ScrollView>();
    auto& content = engine.world.Make("Content", &list);
    content.transform.SetAnchors({{0, 1}, {1, 1}, {0.5F, 1}, {0, 0}, {0, 300}}); // anchored to the top edge
    scroll.Content = content;
    auto& button = content.AddComponent<Button>();
    areas.push_back(&content.AddComponent<Area>());
    int clicks = 0;
    button.OnClick.Raised().Subscribe([&](NoValue) { ++clicks; }).AddTo(content);
    EXPECT_FLOAT_EQ(scroll.Position().y, 1);
    input.PressAt({50, 20});
    input.MoveTo({50, 90});
    input.ReleaseAt({50, 90});
    input.Deliver();
    EXPECT_LT(scroll.Position().y, 1);
    Frame();
    const float running = scroll.Position().y;
    Frame();
    EXPECT_LT(scroll.Position().y, running);
    Tap(50); // only stops the scrolling
    const float stopped = scroll.Position().y;
    Play(0.2);
    Tap(50); // the second of two quick taps clicks nothing
    Play(0.5);
    EXPECT_EQ(scroll.Position().y, stopped);
    EXPECT_EQ(clicks, 0);
    Tap(50);
    EXPECT_EQ(clicks, 1);

    scroll.SetPosition({0, 0.1F});
    input.PressAt({50, 20});
    input.MoveTo({50, 90});
    input.ReleaseAt({50, 90});
    input.Deliver();
    Play(3); // the list scrolls on, and stops at its end
    EXPECT_GE(scroll.Position().y, 0);

    scroll.SetPosition({0, 1});
    input.PressAt({50, 20});
    input.MoveTo({50, 60});
    input.Deliver();
    Play(1); // the finger rests, so the list doesn't scroll on afterwards
    const float held = scroll.Position().y;
    input.ReleaseAt({50, 60});
    input.Deliver();
    Play(1);
    EXPECT_FLOAT_EQ(scroll.Position().y, held);
}

TEST_F(InputTest, AListThatFitsReturnsToItsTop) {
    auto& list = MakeArea("List", 0);
    auto& scroll = list.AddComponent<ScrollView>();
    auto& content = engine.world.Make("Content", &list);
    content.transform.SetAnchors({{0, 1}, {1, 1}, {0.5F, 1}, {0, 0}, {0, 300}});
    scroll.Content = content;
    const auto top = [&] { return content.transform.LocalPosition().y; };
    const float start = top();
    scroll.SetPosition({0, 0});
    content.transform.SetSizeDelta({0, 40}); // the list gets shorter while it shows its end
    Play(3);
    EXPECT_NEAR(top(), start, 0.1);

    input.PressAt({50, 20});
    input.MoveTo({50, 90});
    input.ReleaseAt({50, 90});
    input.Deliver();
    EXPECT_NEAR(top(), start, 0.1);
}

TEST_F(InputTest, TheWheelPrefersAListWithTheSameDirection) {
    auto& page = MakeArea("Page", 0).AddComponent<ScrollView>();
    auto& rows = engine.world.Make("Rows", &page.Object());
    rows.transform.SetAnchors({{0, 1}, {1, 1}, {0.5F, 1}, {0, 0}, {0, 400}});
    page.Content = rows;
    auto& row = rows.AddComponent<ScrollView>();
    row.Horizontal = true;
    row.Vertical = false;
    auto& cards = engine.world.Make("Cards", &rows);
    cards.transform.SetAnchors({{0, 0}, {0, 1}, {0, 0.5F}, {0, 0}, {400, 0}});
    row.Content = cards;
    areas = {&cards.AddComponent<Area>()};
    Listen(cards);
    const auto standAfter = [&](Vector2 notches) {
        input.TurnWheelAt({50, 50}, notches);
        input.Deliver();
        return Vector2{row.Position().x, page.Position().y};
    };
    EXPECT_EQ(standAfter({0, -1}), (Vector2{0, 0.5F}));
    EXPECT_EQ(standAfter({1, 0}), (Vector2{0.5F, 0.5F}));
    Tap(50); // ignored, because the wheel has just scrolled the list
    EXPECT_EQ(calls, Calls());
    Play(0.5);
    Press(50);
    EXPECT_EQ(standAfter({0, -1}), (Vector2{0.5F, 0.5F})) << "a finger holds it";
    Release(50);
    EXPECT_EQ(std::ranges::count(calls, "Cards click"), 1);

    Press(90), Move(20), Release(20);
    Frame(2); // the row scrolls on
    const Vector2 stopped = standAfter({0.1F, 0});
    Play(1);
    EXPECT_EQ(standAfter({}), stopped);

    EXPECT_EQ(standAfter({0, -9}).y, 0);
    EXPECT_EQ(standAfter({0, -1}), (Vector2{stopped.x, 0})) << "at the end of the page, the row stays";
    page.Vertical = false;
    EXPECT_EQ(standAfter({0, 9}), (Vector2{0, 0})) << "most wheels turn only up and down";
}

TEST_F(InputTest, TogglesReportOnlyChangesAndOneOfAGroupIsOn) {
    auto& group = engine.world.Make("Group");
    Toggle* toggles[2];
    for (int i = 0; i < 2; ++i) {
        auto& object = MakeArea(i == 0 ? "A" : "B", i * 100.0F);
        object.SetParent(&group);
        toggles[i] = &object.AddComponent<Toggle>();
        toggles[i]->Group = group;
        toggles[i]
            ->OnChanged.Raised()
            .Subscribe([this, &object](bool on) { calls.push_back(object.Name() + (on ? " on" : " off")); })
            .AddTo(object);
    }
    toggles[0]->SetIsOn(true);
    toggles[0]->SetIsOn(true);
    Tap(150);
    Play(1);
    Tap(150); // the toggle stays on
    EXPECT_EQ(calls, (Calls{"A on", "A off", "B on"}));
    toggles[1]->Group = nullptr;
    Play(1);
    Tap(150);
    Tap(150); // the second of two quick taps
    EXPECT_EQ(calls.back(), "B off");
}

TEST_F(InputTest, ASliderFollowsTheFinger) {
    auto& slider = MakeArea("A", 0).AddComponent<Slider>();
    slider.Max = 4;
    std::vector<float> values;
    slider.OnChanged.Raised().Subscribe([&](float value) { values.push_back(value); }).AddTo(slider);
    Press(25);
    Move(25);
    Move(50);
    Release(200);
    slider.SetWithoutNotice(1);
    EXPECT_EQ(values, (std::vector<float>{1, 2, 4}));

    slider.SpringsBack = true;
    input.strayTaps.AwaitPause(); // holds back taps, not swipes
    Press(25);
    Move(50);
    EXPECT_EQ(slider.GetValue(), 2);
    Release(50);
    EXPECT_EQ(slider.GetValue(), 0);
}

TEST_F(InputTest, TypedTextGoesToTheFieldThatWasTapped) {
    auto& field = MakeArea("A", 0).AddComponent<TextInput>();
    field.OnEnded.Raised().Subscribe([this](const std::string& text) { calls.push_back(text); }).AddTo(field);
    input.TypeText("x");
    Tap(50);
    input.TypeText("ñ");
    input.TypeText("a");
    input.TypeText("ñ");
    input.EraseBack();
    input.Submit();
    input.TypeText("c");
    input.Deliver();
    EXPECT_EQ(field.GetText(), "ña");
    Tap(50);
    field.Object().SetActive(false);
    input.TypeText("d");
    input.Deliver();
    EXPECT_EQ(calls, (Calls{"ña", "ña"}));
}
