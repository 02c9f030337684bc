/*
 * Runs a LoadingManager frame by frame and checks the order of its steps and the progress that it
 * shows. Each test adds its steps, subscribes through Start() and then plays frames, while the
 * steps append their names to a shared list that records who ran and when. The answers decide what
 * follows: Ready moves on, Restart calls the step again, StopLoading ends the sequence, and an
 * error is logged and passed over.
 */
#include "Tillwick.Game/boot/LoadingManager.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/Error.h"
#include "Kiln/base/Log.h"

namespace Quorvel::Tillwick {

class LoadingManagerTest : public Kiln::EngineTest {
protected:
    LoadingManager::DoLoadingStep Answering(const std::string& name, LoadingStatus status) {
        return [this, name, status] {
            calls.push_back(name);
            return status;
        };
    }
    void Start() { _start = loading.StartLoading(); }

    LoadingManager loading;

private:
    // Keeps the loading subscribed for the whole test. It is declared after the manager, so it is
    // destroyed first.
    Kiln::Subscription _start;
};

TEST_F(LoadingManagerTest, EachStepTakesTwoFrames) {
    loading.AddLoadingStep(10, "a", Answering("a", LoadingStatus::Ready));
    loading.AddLoadingStep(20, "b", Answering("b", LoadingStatus::Ready));
    Start();
    // A step's number is shown before the step runs: 10 at once, "a" in frame 1, 20 in frame 2,
    // "b" in frame 3.
    EXPECT_EQ(loading.Progress.Value(), 10);
    Frame();
    EXPECT_EQ(calls, std::vector<std::string>{"a"});
    EXPECT_EQ(loading.Progress.Value(), 10);
    Frame();
    EXPECT_EQ(loading.Progress.Value(), 20);
    Frame();
    EXPECT_EQ(calls, (std::vector<std::string>{"a", "b"}));
}

TEST_F(LoadingManagerTest, AStepRestartsInTheSameFrame) {
    Kiln::Subject<LoadingStatus> later;
    loading.AddLoadingStepAsync(10, "a", [&]() -> Kiln::Stream<LoadingStatus> {
        calls.push_back("a");
        if (calls.size() < 3) return Kiln::Just(LoadingStatus::Restart); // restarts in the same frame
        // The third call gets here and answers Loading, so frames alone can't move the progress
        // past 10 until Ready is published.
        return later.StartWith(LoadingStatus::Loading);
    });
    loading.AddLoadingStep(20, "b", Answering("b", LoadingStatus::StopLoading));
    loading.AddLoadingStep(30, "c", Answering("c", LoadingStatus::Ready));
    Start();
    Frame();
    EXPECT_EQ(calls.size(), 3U);
    Frame(5);
    EXPECT_EQ(loading.Progress.Value(), 10);
    later.Publish(LoadingStatus::Ready);
    Frame(5);
    EXPECT_FALSE(later.HasSubscribers());
    // "c" is missing because "b" answered StopLoading.
    EXPECT_EQ(calls, (std::vector<std::string>{"a", "a", "a", "b"}));
    EXPECT_EQ(loading.Progress.Value(), 20);
}

TEST_F(LoadingManagerTest, AFailedStepIsLoggedAndSkipped) {
    const Kiln::LogSink log;
    const auto error = std::make_exception_ptr(Kiln::Error("no network"));
    // A step can fail in two ways: by throwing when it is called, or through the stream that it
    // returns.
    loading.AddLoadingStep(10, "Throws", []() -> LoadingStatus { throw Kiln::Error("no memory"); });
    loading.AddLoadingStepAsync(20, "Fails", [&] { return Kiln::Failing<LoadingStatus>(error); });
    loading.AddLoadingStep(30, "c", Answering("c", LoadingStatus::Ready));
    Start();
    Frame(6);
    EXPECT_EQ(calls, std::vector<std::string>{"c"});
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Error, "The step Throws failed"));
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Exception, "no network"));
}

} // namespace Quorvel::Tillwick
