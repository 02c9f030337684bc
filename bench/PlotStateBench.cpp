#include "Tillwick.Game/farm/plots/PlotState.h"

#include <benchmark/benchmark.h>

namespace Quorvel::Tillwick {

namespace {

// Measures the work that a growing plot causes in each frame: its timer is read and set, and the progress bar
// is notified.
void TimerOfAFrame(benchmark::State& state) {
    PlotState plot;
    float shown = 0;
    const auto progressBar = plot.FarmTimer.Subscribe([&](float seconds) { shown = seconds; });
    float frame = 0;
    for (auto _ : state)
        plot.FarmTimer.Set(plot.FarmTimer.Value() + (++frame));
    benchmark::DoNotOptimize(shown);
}
BENCHMARK(TimerOfAFrame);

void MakePlot(benchmark::State& state) {
    for (auto _ : state)
        benchmark::DoNotOptimize(std::make_shared<PlotState>());
}
BENCHMARK(MakePlot);

void ReadPlot(benchmark::State& state) {
    const auto json = Kiln::Json::ParseSave(
        R"({"Farming":true,"FarmingStarted":"05/03/2024 14:07:09","FarmTimer":2.5,"AccumulatedCrop":40,)"
        R"("ProductionAmount":20,"Locked":false,"Farmer":true,"SeedUpgradeProfitMultiplier":9,)"
        R"("PriceMultiplier":0.5})");
    for (auto _ : state)
        benchmark::DoNotOptimize(PlotState::JSONToPlotState(json));
}
BENCHMARK(ReadPlot);

} // namespace

} // namespace Quorvel::Tillwick
