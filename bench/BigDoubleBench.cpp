/*
 * Times making, adding, multiplying, comparing, raising, printing and parsing numbers, once for
 * double and once for BigDouble. Each benchmark is a template over the number type, and the
 * overloads of Raise, Text and Read cover the places where the two types need different calls.
 * ForPairs feeds most loops from a table that Amounts builds once for each type, so both types
 * work on the same sequence of values.
 */
#include "Kiln/base/NumberText.h"
#include "Tillwick.Core/numbers/BigDouble.h"

#include <array>
#include <benchmark/benchmark.h>
#include <cmath>
#include <random>
#include <string>

// Compares operations on big numbers with the same ones on doubles.
namespace Quorvel {
namespace {

// A power of two, so that i % count becomes a cheap bit operation and hardly adds to the measured
// time.
constexpr std::size_t count = 1024;

// Amounts from 1 to 10^30, in random order so that the processor can't predict them.
template <class Number> const std::array<Number, count>& Amounts() {
    static const auto amounts = [] {
        // The fixed seed gives both number types, and each run, the same amounts.
        std::mt19937 random(1);
        // Drawing the exponent spreads the amounts evenly over the orders of magnitude. Drawn
        // directly, nearly all would lie close to 10^30.
        std::uniform_real_distribution<double> exponent(0, 30);
        std::array<Number, count> values;
        for (auto& value : values)
            value = std::pow(10.0, exponent(random));
        return values;
    }();
    return amounts;
}

// Runs the work on one pair of amounts after the other.
template <class Number, class Work> void ForPairs(benchmark::State& state, Work work) {
    const auto& amounts = Amounts<Number>();
    std::size_t i = 0;
    for (auto _ : state) {
        // Neighbours form the pairs: (0, 1), (1, 2) and so on up to (1023, 0). DoNotOptimize keeps
        // the compiler from dropping a result that nobody uses.
        benchmark::DoNotOptimize(work(amounts[i % count], amounts[(i + 1) % count]));
        ++i;
    }
}

template <class Number> void Make(benchmark::State& state) {
    // Takes doubles for both types, so that the conversion to Number is what gets measured.
    ForPairs<double>(state, [](double a, double) { return Number(a); });
}

template <class Number> void MakeFromSmallInteger(benchmark::State& state) {
    int i = 0;
    for (auto _ : state)
        benchmark::DoNotOptimize(Number(i++ % 100));
}

template <class Number> void Add(benchmark::State& state) {
    ForPairs<Number>(state, [](Number a, Number b) { return a + b; });
}

template <class Number> void Multiply(benchmark::State& state) {
    ForPairs<Number>(state, [](Number a, Number b) { return a * b; });
}

template <class Number> void Compare(benchmark::State& state) {
    ForPairs<Number>(state, [](Number a, Number b) { return a > b; });
}

double Raise(double value, double exponent) { return std::pow(value, exponent); }
// Hands back only numerator(), so that both overloads return a double.
double Raise(BigDouble value, double exponent) { return value.Pow(exponent).numerator(); }

// A price that grows by 7 percent with each level.
template <class Number> void Power(benchmark::State& state) {
    // The highest level is 999, and 1.07^999 is about 2 * 10^29, which a double still holds.
    const Number growth = 1.07;
    int level = 0;
    for (auto _ : state)
        benchmark::DoNotOptimize(Raise(growth, level++ % 1000));
}

std::string Text(double value) { return Kiln::NumberText(value); }
std::string Text(BigDouble value) { return value.ToString(); }

template <class Number> void ToText(benchmark::State& state) {
    ForPairs<Number>(state, [](Number a, Number) { return Text(a); });
}

void Read(const std::string& text, double& value) { value = Kiln::Parse<double>(text); }
void Read(const std::string& text, BigDouble& value) { value = BigDouble::Parse(text); }

template <class Number> void ParseText(benchmark::State& state) {
    // Written before the loop starts, so only the parsing is timed.
    std::array<std::string, count> texts;
    for (std::size_t i = 0; i < count; ++i)
        texts[i] = Text(Amounts<Number>()[i]);
    std::size_t i = 0;
    Number value{};
    for (auto _ : state) {
        Read(texts[i++ % count], value);
        benchmark::DoNotOptimize(value);
    }
}

BENCHMARK(Make<double>);
BENCHMARK(Make<BigDouble>);
BENCHMARK(MakeFromSmallInteger<double>);
BENCHMARK(MakeFromSmallInteger<BigDouble>);
BENCHMARK(Add<double>);
BENCHMARK(Add<BigDouble>);
BENCHMARK(Multiply<double>);
BENCHMARK(Multiply<BigDouble>);
BENCHMARK(Compare<double>);
BENCHMARK(Compare<BigDouble>);
BENCHMARK(Power<double>);
BENCHMARK(Power<BigDouble>);
BENCHMARK(ToText<double>);
BENCHMARK(ToText<BigDouble>);
BENCHMARK(ParseText<double>);
BENCHMARK(ParseText<BigDouble>);

} // namespace
} // namespace Quorvel
