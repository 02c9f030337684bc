#include "Kiln/TestEngine.h"
#include "Kiln/canvas/Canvas.h"
#include "Kiln/canvas/ScreenArea.h"
#include "Tillwick.SafeArea/EnabledOnSafeAreaDevice.h"
#include "Tillwick.SafeArea/IgnoreSafeArea.h"
#include "Tillwick.SafeArea/SafeAreaAnchors.h"
#include "Tillwick.SafeArea/SetCanvasBounds.h"

using namespace Quorvel;
using namespace Kiln;
using Location = SetCanvasBounds::Location;

namespace {

// A canvas on a screen of twice the design's size, and a panel of 100 units in its middle.
class SafeAreaTest : public EngineTest {
protected:
    SafeAreaTest() {
        ScreenSize().Set({2160, 3840});
        canvas.AddComponent<Canvas>();
        panel.transform.SetAnchors({});
    }
    ~SafeAreaTest() override {
        SetSafeMargins(0, 0, 0, 0);
        ScreenSize().Set(designSize);
    }
    template <class T> T& MakeHidden(const std::string& name) {
        auto& object = engine.world.Make(name, &canvas);
        object.SetActive(false);
        object.transform.SetAnchors({});
        return object.AddComponent<T>();
    }
    SetCanvasBounds& MakeBounds(Location location) {
        auto& bounds = MakeHidden<SetCanvasBounds>("Bounds");
        bounds.LocationInScreen = location;
        bounds.Panel = panel;
        return bounds;
    }

    SceneObject& canvas = engine.world.Make("Canvas");
    SceneObject& panel = engine.world.Make("Panel", &canvas);
};

} // namespace

TEST_F(SafeAreaTest, APanelMovesAwayFromTheEdge) {
    auto& bounds = MakeBounds(Location::Left);
    bounds.UniformHorizontalSafeZone = true;
    SetSafeMargins(0, 80, 0, 0);
    const auto place = [&] { return panel.transform.Anchors().position; };
    bounds.Object().SetActive(true);
    EXPECT_EQ(place(), (Vector2{40, 0})); // pixels are half as large as units
    SetSafeMargins(0, 100, 200, 0);
    Frame();
    EXPECT_EQ(place(), (Vector2{50, 0}));
    bounds.Object().SetActive(false);
    EXPECT_EQ(place(), Vector2());
    bounds.Object().SetActive(true);
    EXPECT_EQ(place(), (Vector2{50, 0}));
}

TEST_F(SafeAreaTest, APanelIsStretchedBetweenTheEdges) {
    panel.transform.SetAnchoredPosition({7, 8});
    SetSafeMargins(80, 120, 0, 300);
    MakeBounds(Location::StretchWithoutBottom).Object().SetActive(true);
    const auto& anchors = panel.transform.Anchors();
    EXPECT_FLOAT_EQ(anchors.min.x, 40 / 1080.0F);
    EXPECT_FLOAT_EQ(anchors.max.x, 1020 / 1080.0F);
    EXPECT_EQ(anchors.min.y, 0.5F);
    EXPECT_EQ(anchors.position, (Vector2{0, 8}));
}

TEST_F(SafeAreaTest, SomeThingsAreForScreensWithANotch) {
    const auto isShown = [&](bool onNotch) {
        auto& component = MakeHidden<EnabledOnSafeAreaDevice>("Strip");
        component.m_enableOnTrue = onNotch;
        component.Object().SetActive(true);
        return component.Object().IsSetActive();
    };
    EXPECT_FALSE(isShown(true));
    EXPECT_TRUE(isShown(false));
    SetSafeMargins(0, 0, 80, 0);
    EXPECT_TRUE(isShown(true));
    EXPECT_FALSE(isShown(false));

    for (const bool usesIt : {true, false}) {
        auto& lower = MakeHidden<SafeAreaAnchors>("Bar");
        lower.MinInset = lower.MaxInset = {0.5F, 0.9F};
        lower.EnabledOnDevice = usesIt;
        lower.Object().SetActive(true);
        EXPECT_EQ(lower.Object().transform.Anchors().max.y, usesIt ? 0.9F : 0.5F);
    }
}

TEST_F(SafeAreaTest, ABackgroundCoversTheWholeCanvas) {
    panel.transform.SetAnchors({{0, 0}, {1, 0.8F}, {0.5F, 0}, {30, 20}, {-60, 0}});
    auto& background = engine.world.Make("Background", &panel);
    background.AddComponent<IgnoreSafeArea>();
    Frame();
    const auto& transform = background.transform;
    const auto corner = transform.ToWorld({transform.LocalRect().min.x, transform.LocalRect().min.y, 0});
    EXPECT_NEAR(corner.x, -540, 0.01);
    EXPECT_NEAR(corner.y, -960, 0.01);
    EXPECT_NEAR(transform.Size().x, 1080, 0.01);
    EXPECT_NEAR(transform.Size().y, 1920, 0.01);
}
