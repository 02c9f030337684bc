/*
 * Measures a frame of a world full of pictures, once with a redraw requested before each frame and
 * once with nothing changed. Both benchmarks build a ShownFarm, which prepares the video driver,
 * the assets, the engine and the screen in that order, fills the world and runs a first frame
 * before the timed loop begins.
 */
#include "Kiln/canvas/Camera.h"
#include "Kiln/canvas/Screen.h"
#include "Kiln/canvas/Sprite.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/engine/Redraw.h"

#include <benchmark/benchmark.h>

#include <cstdlib>
#include <filesystem>

using namespace Kiln;

namespace {

// Reaches the wanted size by scaling: a picture 120 wide that should be 60 wide gets 0.5. The
// picture's own size must not be zero, since it is the divisor.
void AddSprite(SceneObject& parent, const char* picture, Vector2 at, Vector2 size) {
    SceneObject& sprite = Engine::Current().world.Make(picture, &parent);
    sprite.transform.SetLocalPosition({at.x, at.y, 0});
    const Vector2 own = Screen::SizeOf({picture});
    sprite.transform.SetLocalScale({size.x / own.x, size.y / own.y, 1});
    sprite.AddComponent<Sprite>().SetPicture({picture});
}

// A farm of nine beds with about 300 pictures and numbers.
void MakeFarm(World& world) {
    world.Make("Camera").AddComponent<Camera>();
    SceneObject& farm = world.Make("Farm");
    AddSprite(farm, "ground/meadow", {}, {1440, 2400});
    for (const float y : {420.0F, 0.0F, -420.0F})
        for (const float x : {-346.0F, 0.0F, 346.0F}) {
            AddSprite(farm, "beds/soil", {x, y}, {320, 292});
            for (int i = 0; i < 15; ++i) {
                // Three rows of five: i = 7 is column 2 of row 1, which lands at (x, y + 10).
                const Vector2 at{x - 100 + 50 * static_cast<float>(i % 5),
                                 y + 60 - 50 * static_cast<float>(i / 5)};
                AddSprite(farm, "beds/leaves", at, {60, 40});
                AddSprite(farm, "Strawberries", at, {60, 60});
            }
            SceneObject& number = world.Make("Number", &farm);
            number.transform.SetAnchors({.position = {x, y - 120}, .sizeDelta = {200, 60}});
            number.AddComponent<Text>().SetText("1.25K");
        }
}

// That farm on a screen, with the pictures beside this program.
class ShownFarm {
    // Members are initialized in the order of their declaration, so the driver is set before the
    // screen below is made.
    const int _noWindow = setenv("SDL_VIDEODRIVER", "dummy", 1);
    // On Linux this link leads to the running program, so the working directory doesn't matter.
    const std::string _assets = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "assets";

public:
    ShownFarm() {
        screen.Resize({1080, 1920}); // even if the display is smaller
        MakeFarm(engine.world);
        engine.RunFrame(0.016);
    }

    // Has to stay above the screen, which takes a reference to it and must be destroyed first.
    Engine engine{_assets};
    Screen screen{engine, _assets, {1080, 1920}, "Benchmark"};
};

// Any change in the world redraws the whole screen, here without a graphics card.
void FullRedraw(benchmark::State& state) {
    ShownFarm farm;
    for (auto _ : state) {
        AskForRedraw();
        farm.engine.RunFrame(0.016);
    }
}
BENCHMARK(FullRedraw)->Unit(benchmark::kMillisecond);

// The same loop without the request, so the difference from FullRedraw is the price of redrawing.
void RestingScreen(benchmark::State& state) {
    ShownFarm farm;
    for (auto _ : state)
        farm.engine.RunFrame(0.016);
}
BENCHMARK(RestingScreen);

} // namespace
