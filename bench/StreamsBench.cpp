/*
 * Times how a changed value travels to those who listen: from one property to ten subscribers, and
 * through a product of sixteen properties.
 */
#include "Kiln/streams/CombineLatest.h"
#include "Kiln/streams/Property.h"

#include <benchmark/benchmark.h>

#include <cstdint>
#include <functional>

using namespace Kiln;

namespace {

void PropertyWithTenSubscribers(benchmark::State& state) {
    Property<int> property;
    std::int64_t sum = 0;
    // Declared after sum, so it is destroyed before the variable that the callbacks write to.
    Subscriptions subscriptions;
    for (int i = 0; i < 10; ++i)
        property.Subscribe([&](int value) { sum += value; }).AddTo(subscriptions);
    int value = 0;
    // Counts up, so that no Set repeats the value before it.
    for (auto _ : state)
        property.Set(++value);
    benchmark::DoNotOptimize(sum);
}
BENCHMARK(PropertyWithTenSubscribers);

// Like the factors of a plot's income: when one changes, their product is updated.
void CombineLatestOfSixteen(benchmark::State& state) {
    std::vector<Property<double>> factors = [] {
        std::vector<Property<double>> made;
        for (int i = 0; i < 16; ++i)
            made.emplace_back(1.0);
        return made;
    }();
    const auto product =
        CombineLatest(std::vector<Stream<double>>(factors.begin(), factors.end()), std::multiplies<double>())
            .ToProperty();
    double factor = 1;
    // The other factors stay at 1, so the product equals this one: 4 after three rounds.
    for (auto _ : state)
        factors[7].Set(++factor);
    benchmark::DoNotOptimize(product.Value());
}
BENCHMARK(CombineLatestOfSixteen);

} // namespace
