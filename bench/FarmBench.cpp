#include "Kiln/base/Log.h"
#include "Tillwick.Game/boot/StartGame.h"
#include "Tillwick.Game/farm/FarmScene.h"
#include "Tillwick.Game/farm/TimeAway.h"
#include "Tillwick.Game/farm/planting/StackCosts.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"

#include <benchmark/benchmark.h>

#include <cstdio>
#include <optional>

namespace Quorvel::Tillwick {

namespace {

// Nine plots with farmers, without graphics.
struct BusyFarm {
    BusyFarm() {
        SetUpGame(folder.Path());
        farm.emplace(Kiln::Settings(Kiln::Settings::DefaultPath()));
        for (int position = 1; position <= 9; ++position)
            farm->Open(position).AddFarmer();
        farm->Frame(3);
    }

    const Kiln::LogSink log{[](const Kiln::LogEntry& entry) {
        if (entry.level >= Kiln::LogLevel::Error) std::fprintf(stderr, "%s\n", entry.text.c_str());
    }};
    const Kiln::TemporaryFolder folder;
    std::optional<FarmScene> farm;
};

void FrameOfNinePlots(benchmark::State& state) {
    BusyFarm busy;
    auto& farm = *busy.farm;
    for (auto _ : state)
        farm.Frame();
}
BENCHMARK(FrameOfNinePlots);

// Advances the farm by this many seconds. A single second rarely ends a round, so it causes fewer changes.
void TimeAwayOf(benchmark::State& state) {
    BusyFarm busy;
    auto& away = busy.farm->Get<TimeAway>();
    const auto seconds = static_cast<float>(state.range(0));
    for (auto _ : state)
        away.AdvanceGame(seconds, seconds);
}
BENCHMARK(TimeAwayOf)->Arg(1)->Arg(3600)->Arg(365 * 86400);

// How many stacks 10^N coins buy. N is the argument.
void MaximumOfStacks(benchmark::State& state) {
    PlotEconomyData economy;
    economy.IngredientInitialPrice = 4;
    economy.IngredientPriceMultiplier = 1.16F;
    const StackCosts costs(economy);
    BigDouble money = BigDouble::create(1, state.range(0));
    for (auto _ : state) {
        benchmark::DoNotOptimize(money);
        benchmark::DoNotOptimize(costs.GetUpgradeMax(1, money, 1));
    }
}
BENCHMARK(MaximumOfStacks)->Arg(1)->Arg(6)->Arg(300);

} // namespace

} // namespace Quorvel::Tillwick
