/*
 * Times the copying of a tree of objects, and a frame over 2000 objects that nothing changes
 * between frames.
 */
#include "Kiln/canvas/Image.h"
#include "Kiln/engine/Engine.h"

#include <benchmark/benchmark.h>

using namespace Kiln;

namespace {

// Seven rows of six pictures: 50 objects with 49 components.
void CopyFiftyObjects(benchmark::State& state) {
    Engine engine("no folder");
    SceneObject original("Panel");
    // One panel, 7 rows and 7 * 6 = 42 cells make 50 objects. The panel itself has no component,
    // hence 49.
    for (int row = 0; row < 7; ++row) {
        const auto line = std::make_shared<SceneObject>("Row");
        line->AddComponent<Image>();
        for (int column = 0; column < 6; ++column) {
            const auto cell = std::make_shared<SceneObject>("Cell");
            cell->AddComponent<Image>().SetPicture({"coin"});
            line->AddChild(cell);
        }
        original.AddChild(line);
    }
    const auto container = Container::Make();
    for (auto _ : state) {
        SceneObject& copy = engine.world.Copy(original, container);
        // Removing the copy and running a frame happen with the clock stopped, so only Copy
        // counts. Without the removal the copies would pile up in the container.
        state.PauseTiming();
        copy.DestroyNow();
        engine.RunFrame(0.016);
        state.ResumeTiming();
    }
}
BENCHMARK(CopyFiftyObjects)->Unit(benchmark::kMicrosecond);

void FrameOfRestingObjects(benchmark::State& state) {
    Engine engine("no folder");
    for (int i = 0; i < 2000; ++i)
        engine.world.Make("Stone").AddComponent<Image>();
    engine.RunFrame(0.016);
    for (auto _ : state)
        engine.RunFrame(0.016);
}
BENCHMARK(FrameOfRestingObjects);

} // namespace
