/*
 * Builds small scenes in a test engine, sets unsafe margins in pixels and checks where the objects
 * end up. The margins are set through a global call, so the tests share them and the fixture
 * clears them again. Components that need settings are added to an inactive object, and switching
 * it on lets them act on those settings. When the margins change later, a frame has to pass before
 * the new layout can be read.
 */
#include "Tillwick.SafeArea/SafeAreaAnchors.h"

#include "Kiln/TestEngine.h"
#include "Kiln/canvas/Canvas.h"
#include "Kiln/canvas/ScreenArea.h"
#include "Tillwick.SafeArea/EnabledOnSafeAreaDevice.h"
#include "Tillwick.SafeArea/IgnoreSafeArea.h"
#include "Tillwick.SafeArea/SetCanvasBounds.h"

using namespace Quorvel;
using namespace Kiln;

struct SafeAreaTest : EngineTest {
    // Margins outlive the test that sets them. Without this, the next test would start with a
    // notch.
    ~SafeAreaTest() override { SetSafeMargins(0, 0, 0, 0); }
};

TEST_F(SafeAreaTest, AnchorsMayDifferOnScreensWithANotch) {
    const auto top = [this](bool usesIt) {
        auto& object = engine.world.Make("Bar");
        object.SetActive(false);
        object.transform.SetAnchors({});
        auto& bar = object.AddComponent<SafeAreaAnchors>();
        // The first number is the inset for a plain screen, the second the one for a screen with a
        // notch. Minimum and maximum are equal, so the upper anchor shows directly which of the
        // two was taken.
        bar.MinInset = bar.MaxInset = {0.5F, 0.9F};
        bar.EnabledOnDevice = usesIt;
        object.SetActive(true);
        return object.transform.Anchors().max.y;
    };
    EXPECT_EQ(top(true), 0.5F);
    SetSafeMargins(0, 0, 80, 0);
    EXPECT_EQ(top(true), 0.9F);
    // The notch is still there, but a bar that is not enabled on the device keeps the plain inset.
    EXPECT_EQ(top(false), 0.5F);
}

TEST_F(SafeAreaTest, ObjectsMayBeShownOnlyWithANotch) {
    for (const float notch : {0.0F, 80.0F}) {
        SetSafeMargins(0, 0, notch, 0);
        auto& object = engine.world.Make("Cloud");
        object.AddComponent<EnabledOnSafeAreaDevice>();
        EXPECT_EQ(object.IsActive(), notch > 0);
    }
}

TEST_F(SafeAreaTest, PanelsMoveAwayFromUnsafeScreenEdges) {
    using Location = SetCanvasBounds::Location;
    auto& canvas = engine.world.Make("HUD").AddComponent<Canvas>().Object();
    const auto width = canvas.transform.Size().x;
    // Margins are given in pixels and panel positions in canvas units, so the expected shifts
    // below are multiplied by this.
    const float unit = width / ScreenSize().Value().x; // canvas units per pixel
    const auto make = [&](Location location, bool isUniform) -> SceneObject& {
        auto& panel = engine.world.Make("Panel");
        // Keeps the component from placing the panel before its location and its uniform flag are
        // set.
        panel.SetActive(false);
        panel.SetParent(&canvas);
        panel.transform.SetAnchors({.position = {5, 7}});
        auto& bounds = panel.AddComponent<SetCanvasBounds>();
        bounds.LocationInScreen = location;
        bounds.UniformHorizontalSafeZone = isUniform;
        panel.SetActive(true);
        return panel;
    };
    SetSafeMargins(40, 60, 80, 20);
    // With 40 pixels unsafe on the left and 60 on the right, a left panel at x = 5 moves to 5 + 40
    // units. If the zone is uniform, the wider side counts for both and it moves to 5 + 60. A
    // right panel moves the other way, and a bottom panel moves up by 20. Stretched panels lose
    // their own offset, except for the height when the bottom is left out.
    const std::tuple<Location, bool, Vector2> cases[] = {
        {Location::Left, false, {5 + 40 * unit, 7}},
        {Location::Left, true, {5 + 60 * unit, 7}},
        {Location::Right, false, {5 - 60 * unit, 7}},
        {Location::Bottom, false, {5, 7 + 20 * unit}},
        {Location::Custom, false, {5, 7}},
        {Location::Stretch, false, {0, 0}},
        {Location::StretchWithoutBottom, false, {0, 7}},
    };
    for (const auto& [location, isUniform, position] : cases) {
        auto& panel = make(location, isUniform);
        EXPECT_EQ(panel.transform.Anchors().position, position) << static_cast<int>(location);
        // Switching the panel off must give back the position it had before, or the shifts would
        // add up when it is shown again.
        panel.SetActive(false);
        EXPECT_EQ(panel.transform.Anchors().position, (Vector2{5, 7}));
    }
    // Turning the phone moves the panel to its new place, not further each time.
    auto& panel = make(Location::Left, false);
    // The left margin shrinks from 40 to 10, so x must become 5 + 10 units. Adding to the earlier
    // shift would give 5 + 50.
    SetSafeMargins(10, 0, 0, 0);
    Frame();
    EXPECT_FLOAT_EQ(panel.transform.Anchors().position.x, 5 + 10 * unit);
    auto& wide = make(Location::Stretch, false);
    SetSafeMargins(0, 0, 0, 0);
    Frame();
    EXPECT_EQ(wide.transform.Anchors().min.x, 0);
    EXPECT_EQ(wide.transform.Anchors().max.x, 1);
}

TEST_F(SafeAreaTest, AShadeCoversTheWholeScreenWhereverItsPanelLies) {
    auto& canvas = engine.world.Make("HUD").AddComponent<Canvas>().Object();
    auto& panel = engine.world.Make("Panel");
    panel.SetParent(&canvas);
    // The panel leaves out the left tenth and the top tenth of the canvas and has its pivot in a
    // corner, so a shade that merely filled its parent would fail both checks below.
    panel.transform.SetAnchors({.min = {0.1F, 0}, .max = {1, 0.9F}, .pivot = {0, 1}, .sizeDelta = {}});
    auto& shade = engine.world.Make("Shade");
    shade.SetParent(&panel);
    shade.AddComponent<IgnoreSafeArea>();
    // Gives the shade's lower left corner in world coordinates and its size. The corner has to be
    // in world space because shade and canvas have different parents.
    const auto covered = [&] {
        const auto rect = shade.transform.LocalRect();
        return std::pair(shade.transform.ToWorld({rect.min.x, rect.min.y, 0}).XY(), rect.size);
    };
    const auto screen = canvas.transform.LocalRect();
    EXPECT_NEAR((covered().first - canvas.transform.ToWorld({screen.min.x, screen.min.y, 0}).XY()).Length(),
                0, 0.01);
    EXPECT_NEAR((covered().second - screen.size).Length(), 0, 0.01);
}
