#include "Kiln/base/Log.h"
#include "Kiln/tasks/Task.h"

#include "Kiln/TestEngine.h"

#include <thread>

using namespace Kiln;

using Calls = std::vector<std::string>;

TEST_F(EngineTest, PausingStopsGameTimeButNotUtc) {
    int ticks = 0;
    const auto timer = Interval(1).Subscribe([&](std::int64_t) { ++ticks; });
    const auto pauses =
        engine.WhenPaused().Subscribe([&](bool paused) { calls.push_back(paused ? "pause" : "resume"); });
    const auto quits = engine.WhenQuitting().Subscribe([&](bool) { calls.push_back("quit"); });
    Play(1.05);
    const auto before = engine.clock.UtcTicks();
    engine.SetPaused(true);
    engine.SetPaused(true);
    Play(10);
    EXPECT_EQ(ticks, 1);
    EXPECT_NEAR(static_cast<double>(engine.clock.UtcTicks() - before), 1e8, 1000);
    engine.SetPaused(false);
    Play(1);
    EXPECT_EQ(ticks, 2);
    engine.Quit();
    engine.Quit();
    EXPECT_EQ(calls, (Calls{"pause", "resume", "pause", "quit"}));
}

TEST_F(EngineTest, SleepCountsAsAPauseFromItsBeginning) {
    std::vector<std::int64_t> seconds;
    const auto begin = engine.clock.UtcTicks();
    const auto pauses = engine.WhenPaused().Subscribe(
        [&](bool) { seconds.push_back((engine.clock.UtcTicks() - begin) / ticksPerSecond); });
    time.Advance(28800);
    engine.ReportSleep(28800);
    EXPECT_EQ(seconds, (std::vector<std::int64_t>{0, 28800}));
    engine.SetPaused(true);
    engine.ReportSleep(1); // it is paused already
    EXPECT_EQ(seconds.size(), 3U);
}

TEST_F(EngineTest, TheTimeScaleIsForGameTimeOnly) {
    engine.clock.SetTimeScale(0.5);
    const auto slow = MainThread().After(1, [&] { calls.push_back("game"); });
    const auto real = MainThreadUnscaled().After(1, [&] { calls.push_back("real"); });
    Play(1.1);
    EXPECT_EQ(calls, Calls{"real"});
    Play(1);
    EXPECT_EQ(calls, (Calls{"real", "game"}));
}

TEST_F(EngineTest, ATimerSetInALongFrameDoesNotCountThatFrame) {
    Subscription timer;
    Post([&] { timer = MainThread().After(2, [&] { calls.push_back("due"); }); });
    engine.RunFrame(5);
    EXPECT_EQ(calls, Calls{});
    engine.RunFrame(2);
    EXPECT_EQ(calls, Calls{"due"});
}

TEST_F(EngineTest, AnErrorIsLoggedAndTheFrameGoesOn) {
    const LogSink errors;
    Post([] { throw Error("no"); });
    const auto timer = MainThread().After(0, [] { throw Error("no"); });
    const auto a = EveryFrame().Subscribe([](std::int64_t) { throw Error("no"); });
    const auto b = EveryFrame().Subscribe([&](std::int64_t) { calls.push_back("frame"); });
    Frame(2);
    EXPECT_EQ(calls, (Calls{"frame", "frame"}));
    EXPECT_EQ(errors.Entries().size(), 4U); // two of them from the stream
}

TEST(Engine, WorkPostedAfterTheEndIsDropped) {
    ManualTime time;
    std::optional<Engine> engine(std::in_place, "no folder", time.Source());
    engine.reset();
    int runs = 0;
    Post([&] { ++runs; });
    engine.emplace("no folder", time.Source());
    engine->RunFrame(1);
    EXPECT_EQ(runs, 0);
}

TEST_F(EngineTest, WorkFromOtherThreadsRunsInTheNextFrame) {
    std::thread([&] { Post([&] { calls.push_back("done"); }); }).join();
    EXPECT_TRUE(calls.empty());
    Frame();
    EXPECT_EQ(calls, Calls{"done"});
}
