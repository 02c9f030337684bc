#include "Quorvel.Kestrun/core/KestrunSdkHost.h"

#include "Kiln/TestEngine.h"
#include "Quorvel.Kestrun/core/LoggerService.h"
#include "Quorvel.Kestrun/core/TaskExtensions.h"

#include <thread>

namespace Quorvel::Kestrun {

using Kiln::TimeSpan;

class KestrunSdkHostTest : public Kiln::EngineTest {
protected:
    ~KestrunSdkHostTest() override { KestrunSdkHost::Release(host); }

    // Returns a function that records its call.
    std::function<void()> Note(const std::string& name) {
        return [this, name] { calls.push_back(name); };
    }

    const Kiln::Subscription log = LoggerService::OnLogEvent([this](const LogEventArgs& entry) {
        lines.push_back(entry.Message);
        isMainThread = isMainThread && std::this_thread::get_id() == mainThread;
    });
    std::vector<std::string> lines;
    const std::thread::id mainThread = std::this_thread::get_id();
    bool isMainThread = true;
    std::shared_ptr<KestrunSdkHost> host = KestrunSdkHost::Acquire();
};

TEST_F(KestrunSdkHostTest, RunsTheNewestDueActionFirst) {
    host->ScheduleDelayed(Note("first"), TimeSpan());
    host->ScheduleDelayed(
        [this] {
            calls.push_back("second");
            host->ScheduleDelayed(Note("made by second"), TimeSpan());
            throw Kiln::Error("stumbled");
        },
        TimeSpan::FromSeconds(-5));
    host->ScheduleDelayed(Note("later"), TimeSpan::FromSeconds(0.1));
    host->ScheduleDelayed(Note("never"), TimeSpan())->End();
    EXPECT_TRUE(calls.empty());
    Frame();
    EXPECT_EQ(calls, (std::vector<std::string>{"second", "first"}));
    EXPECT_EQ(lines.back(), "Exception in KestrunSdkHost scheduled action");
    Frame();
    EXPECT_EQ(calls.back(), "made by second");
    Play(0.2);
    EXPECT_EQ(calls.back(), "later");
}

TEST_F(KestrunSdkHostTest, RepeatingActionsWaitOneIntervalAfterEachRun) {
    const Kiln::Subscription soon(host->ScheduleRepeating(Note("soon"), TimeSpan::FromSeconds(1), true));
    Kiln::Subscription once(host->ScheduleRepeating(
        [&] {
            calls.push_back("once");
            once.End();
        },
        TimeSpan::FromSeconds(1), false));
    Frame();
    EXPECT_EQ(calls, std::vector<std::string>{"soon"});
    time.Advance(3.5); // no frames meanwhile
    Frame();
    EXPECT_EQ(calls, (std::vector<std::string>{"soon", "once", "soon"}));
    time.Advance(0.9);
    Frame();
    EXPECT_EQ(calls.size(), 3U);
    time.Advance(0.2);
    Frame();
    EXPECT_EQ(calls.size(), 4U);
    EXPECT_THROW(host->ScheduleRepeating(Note("bad"), TimeSpan(), true), Kiln::ArgumentError);
}

TEST_F(KestrunSdkHostTest, DelaysFailWhenCancelledOrWhenTheHostEnds) {
    Kiln::CancelSource cancel;
    const auto done = host->DelayAsync(TimeSpan::FromSeconds(1));
    const auto cancelled = host->DelayAsync(TimeSpan::FromSeconds(1), cancel.Token());
    const auto interrupted = host->DelayAsync(TimeSpan::FromSeconds(9));
    EXPECT_TRUE(host->DelayAsync(TimeSpan()).IsDone());
    cancel.Cancel();
    EXPECT_TRUE(host->DelayAsync(TimeSpan(), cancel.Token()).HasFailed());
    Play(1.1);
    EXPECT_TRUE(done.IsDone() && !done.HasFailed());
    EXPECT_TRUE(cancelled.HasFailed());
    EXPECT_FALSE(interrupted.IsDone());

    const auto second = KestrunSdkHost::Acquire();
    EXPECT_EQ(second, host);
    KestrunSdkHost::Release(second);
    Frame();
    EXPECT_FALSE(interrupted.IsDone());
    KestrunSdkHost::Release(host);
    Frame();
    EXPECT_TRUE(interrupted.HasFailed());
    EXPECT_TRUE(host->DelayAsync(TimeSpan::FromSeconds(1)).HasFailed());
    EXPECT_NE(KestrunSdkHost::Acquire(), host);
}

TEST_F(KestrunSdkHostTest, OtherThreadsLogOnTheMainThread) {
    LoggerService::RegisterMainThreadScheduler(host);
    std::thread([] { LoggerService::LogWarning("from afar"); }).join();
    EXPECT_NE(lines.back(), "from afar");
    Frame();
    EXPECT_EQ(lines.back(), "from afar");
    EXPECT_TRUE(isMainThread);

    LoggerService::UnregisterMainThreadScheduler(host);
    std::thread([] { LoggerService::LogWarning("nobody's thread"); }).join();
    EXPECT_EQ(lines.back(), "nobody's thread");
}

TEST_F(KestrunSdkHostTest, ForgottenTasksLogTheirErrors) {
    const Kiln::TaskSource<> source, cancelled;
    TaskExtensions::Forget(source.Task(), "Something in the background");
    TaskExtensions::Forget(cancelled.Task(), "Something given up");
    source.Fail(std::make_exception_ptr(Kiln::Error("failed")));
    cancelled.Fail(std::make_exception_ptr(Kiln::CancelledError()));
    Frame();
    EXPECT_EQ(lines.back(), "Something in the background");
}

TEST_F(KestrunSdkHostTest, SurvivesSceneChangesAndReportsPauses) {
    const auto pauses = host->ApplicationPauseChanged().Subscribe(
        [this](bool isPaused) { calls.push_back(isPaused ? "pause" : "back"); });
    const auto focus = host->ApplicationFocusChanged().Subscribe(
        [this](bool isFocused) { calls.push_back(isFocused ? "focus" : "no focus"); });
    const auto quits = host->ApplicationQuitRequested().Subscribe([this](bool) { calls.push_back("quit"); });
    engine.world.ClearScene();
    engine.SetFocused(false);
    engine.SetPaused(true);
    engine.SetPaused(false);
    engine.SetFocused(true);
    engine.Quit();
    EXPECT_EQ(calls, (std::vector<std::string>{"no focus", "pause", "back", "focus", "pause", "quit"}));
}

} // namespace Quorvel::Kestrun
