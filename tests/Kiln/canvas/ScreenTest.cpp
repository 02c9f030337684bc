#include "Kiln/canvas/Screen.h"

#include "Kiln/canvas/Camera.h"
#include "Kiln/canvas/Canvas.h"
#include "Kiln/canvas/CanvasGroup.h"
#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Layout.h"
#include "Kiln/canvas/Mask.h"
#include "Kiln/canvas/ScreenArea.h"
#include "Kiln/canvas/Sprite.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/engine/Redraw.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/TemporaryFolder.h"

#include <cstdlib>
#include <filesystem>

using namespace Kiln;

namespace {

class ScreenTest : public EngineTest {
protected:
    ~ScreenTest() override { screen.Resize({1080, 1920}); } // other tests expect this size

    SceneObject& MakeCanvas(const std::string& name) {
        SceneObject& object = engine.world.Make(name);
        object.AddComponent<Canvas>();
        return object;
    }
    Image& MakeImage(const std::string& name, SceneObject& parent, Vector2 at = {},
                     Vector2 size = {100, 100}) {
        SceneObject& object = engine.world.Make(name, &parent);
        object.transform.SetAnchors({.position = at, .sizeDelta = size});
        return object.AddComponent<Image>();
    }
    // Returns what a finger touches at a point, in units from the middle of the screen.
    std::string Touched(Vector2 at) {
        const Graphic* graphic = screen.Hit(at + Vector2{540, 960});
        return graphic ? graphic->Object().Name() : "nothing";
    }

    Screen screen{engine, "assets", {1080, 1920}};
};

} // namespace

TEST_F(ScreenTest, ACanvasShowsTheWholeDesignOnEveryScreen) {
    const SceneObject& canvas = MakeCanvas("Canvas");
    const std::pair<Vector2, Vector2> cases[] = {
        {{1080, 1920}, {1080, 1920}}, {{540, 1200}, {1080, 2400}}, {{1536, 2048}, {1440, 1920}}};
    for (const auto& [screenSize, canvasSize] : cases) {
        screen.Resize(screenSize);
        EXPECT_NEAR(canvas.transform.Size().x, canvasSize.x, 0.01);
        EXPECT_NEAR(canvas.transform.Size().y, canvasSize.y, 0.01);
    }
}

TEST_F(ScreenTest, AFingerTouchesWhatLiesInFront) {
    engine.world.Make("Camera").AddComponent<Camera>();
    SceneObject& plot = engine.world.Make("Plot");
    plot.AddComponent<Sprite>().SetPicture({"ground/meadow"});
    EXPECT_EQ(Touched({0, 0}), "Plot");

    SceneObject& hud = MakeCanvas("HUD");
    SceneObject& popups = MakeCanvas("Popups");
    Image& back = MakeImage("Back", hud);
    MakeImage("Front", hud);
    EXPECT_EQ(Touched({0, 0}), "Front");
    EXPECT_EQ(Touched({60, 0}), "Plot");
    back.SetOrder(1);
    EXPECT_EQ(Touched({0, 0}), "Back");
    back.IsTouchable = false;
    EXPECT_EQ(Touched({0, 0}), "Front");

    MakeImage("Popup", popups);
    EXPECT_EQ(Touched({0, 0}), "Popup");
    hud.Get<Canvas>()->Order = 1;
    EXPECT_EQ(Touched({0, 0}), "Front");
    hud.AddComponent<CanvasGroup>().BlocksTouches = false;
    EXPECT_EQ(Touched({0, 0}), "Popup");

    // What a mask hides can't be touched either.
    Image& window = MakeImage("Window", popups, {0, 400});
    window.Object().AddComponent<Mask>();
    MakeImage("Long", window.Object(), {}, {100, 500});
    EXPECT_EQ(Touched({0, 400}), "Long");
    EXPECT_EQ(Touched({0, 460}), "Plot");
}

TEST_F(ScreenTest, APointIsConvertedBetweenTwoCameras) {
    auto& world = engine.world.Make("World Camera").AddComponent<Camera>();
    auto& ui = engine.world.Make("UI Camera").AddComponent<Camera>();
    world.Object().transform.SetPosition({100, 0, 0});
    world.Area = {2160, 3840};
    const Vector3 seen = ui.ViewportToWorld(world.WorldToViewport({300, 40, 5}));
    EXPECT_LT((seen - Vector3{100, 20, 5}).Length(), 0.01);
}

TEST_F(ScreenTest, LooksTheSameInAnotherOrderAndAfterAResizeAndBack) {
    const TemporaryFolder folder;
    const auto look = [&](Vector2 size) {
        screen.Resize(size);
        screen.TakePicture(folder.Path() + "/shown.png");
        return ReadFile(folder.Path() + "/shown.png");
    };
    SceneObject& canvas = MakeCanvas("Canvas");
    SceneObject& window = MakeImage("Window", canvas, {0, 400}).Object();
    window.AddComponent<Mask>();
    window.AddComponent<Text>().SetText("in");
    SceneObject& title = engine.world.Make("Title", &canvas);
    title.AddComponent<Text>().SetText("Farm");
    const std::string before = look({270, 480});
    title.SetSiblingIndex(0); // drawn before the masked text
    EXPECT_TRUE(look({270, 480}) == before);
    look({540, 960});
    EXPECT_TRUE(look({270, 480}) == before);
}

TEST(WindowTest, DrawsOnlyAfterChangesAndLessOftenForIdleMotion) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    ManualTime time;
    Engine engine("no folder", time.Source());
    Screen screen(engine, "assets", {200, 300}, "Test");
    SceneObject& canvas = engine.world.Make("Canvas");
    canvas.AddComponent<Canvas>();
    time.Play(engine, 1);
    const auto drawnDuring = [&](double seconds) {
        const int before = screen.DrawnFrames();
        time.Play(engine, seconds);
        return screen.DrawnFrames() - before;
    };
    EXPECT_EQ(drawnDuring(1), 0);

    canvas.transform.SetLocalRotation(1);
    EXPECT_EQ(drawnDuring(1), 1);

    SceneObject& hidden = engine.world.Make("Hidden", &canvas);
    auto& image = hidden.AddComponent<Image>();
    hidden.SetActive(false);
    time.Play(engine, 1);
    hidden.transform.SetLocalRotation(1);
    image.SetColour({1, 0, 0, 1});
    EXPECT_EQ(drawnDuring(1), 0);

    float angle = 0;
    engine.AtFrameBegin([&] {
        const IdleMotion idle;
        canvas.transform.SetLocalRotation(++angle);
    });
    EXPECT_NEAR(drawnDuring(2), 24, 1);
}

TEST(WindowTest, TheWholeWindowFitsOnASmallDisplay) {
    setenv("SDL_VIDEODRIVER", "dummy", 1); // a display of 1024 x 768
    Engine engine("no folder");
    const Screen screen(engine, "assets", {540, 960}, "Test");
    const Vector2 size = ScreenSize().Value();
    EXPECT_LT(size.y, 768);
    EXPECT_NEAR(size.x / size.y, 540.0F / 960, 0.01);
}

// Reading pictures takes a while, so they are read again only once the size stops changing.
TEST(WindowTest, AResizedWindowShowsItsNewLayoutAtOnce) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    const TemporaryFolder assets;
    const std::string picture = assets.Path() + "/art/white.png";
    std::filesystem::create_directories(assets.Path() + "/art");
    std::filesystem::copy("assets/art/shapes/white.png", picture);
    ManualTime time;
    Engine engine("no folder", time.Source());
    Screen screen(engine, assets.Path(), {200, 300}, "Test");
    SceneObject& canvas = engine.world.Make("Canvas");
    canvas.AddComponent<Canvas>();
    canvas.AddComponent<Image>().SetPicture({"white"});
    canvas.AddComponent<VerticalLayout>().Stretch = true;
    SceneObject& row = engine.world.Make("Row", &canvas);
    row.transform.SetAnchors({});
    time.Play(engine, 1);

    std::filesystem::remove(picture);
    const LogSink log;
    const int before = screen.DrawnFrames();
    screen.Resize({300, 400});
    time.Play(engine, 0.1);
    EXPECT_EQ(row.transform.Size().x, canvas.transform.Size().x);
    EXPECT_EQ(screen.DrawnFrames(), before + 1);
    EXPECT_TRUE(log.Entries().empty());
    time.Play(engine, 1);
    EXPECT_TRUE(log.Has(LogLevel::Exception, "white.png can't be read"));
}
