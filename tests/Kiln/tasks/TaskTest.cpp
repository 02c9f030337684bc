/*
 * Plays tasks, gates and routines on the frames of a test engine and compares the list of calls
 * they leave behind. The first half covers waiting, time outs, cancelling and errors. The second
 * half covers lifetimes: a service must stay in memory while a task of its own, or of one of its
 * members, still waits.
 */
#include "Kiln/tasks/Task.h"
#include "Kiln/base/Log.h"
#include "Kiln/container/Container.h"
#include "Kiln/tasks/Routine.h"

#include "Kiln/TestEngine.h"

using namespace Kiln;

using TaskTest = EngineTest;
using Calls = std::vector<std::string>;

namespace {

struct Worker {
    explicit Worker(Calls& calls) : calls(calls) {}

    // With no seconds to wait, the body runs to its end within the call and the returned task is
    // already done. A negative load throws inside the coroutine, so the error reaches whoever asks
    // the task for its result.
    Task<int> Carry(int load, double seconds) {
        calls.push_back("takes " + std::to_string(load));
        if (seconds > 0) co_await Seconds(seconds);
        if (load < 0) throw FormatError("a hole");
        co_return load;
    }
    Task<> CarryTwice() {
        const int first = co_await Carry(1, 0);
        const int second = co_await Carry(2, 0.5);
        calls.push_back("carried " + std::to_string(first + second));
    }
    // The gate comes by value, so the coroutine has its own handle while it waits.
    Task<> PassGate(Gate gate, int number) {
        // Held until the body ends, so the next one enters after "out" has been noted.
        const auto pass = co_await gate.Enter();
        calls.push_back("in " + std::to_string(number));
        co_await Seconds(0.1);
        calls.push_back("out " + std::to_string(number));
    }
    Routine Walk() {
        for (int step = 0;; ++step) {
            calls.push_back("step " + std::to_string(step));
            // Ends the subscription that keeps this routine going, from within its own body. No
            // step 3 follows.
            if (step == 2) walk.End();
            co_await Frames(1);
        }
    }

    // Refers to the test's list, which must outlive the worker and its tasks.
    Calls& calls;
    Subscription walk;
};

} // namespace

TEST_F(TaskTest, RunsAtOnceUpToTheFirstRealWait) {
    Worker worker(calls);
    const auto task = worker.CarryTwice();
    EXPECT_EQ(calls, (Calls{"takes 1", "takes 2"}));
    Play(0.6);
    EXPECT_TRUE(task.IsDone());
    EXPECT_EQ(calls.back(), "carried 3");
}

TEST_F(TaskTest, ContinuationsRunInTheNextFrame) {
    const TaskSource<int> source;
    WhenDone<int>(source.Task(), [&](const Task<int>& done) { calls.push_back(std::to_string(done.Get())); });
    WhenDone<int>(source.Task(), [&](const Task<int>&) { calls.push_back("second"); });
    EXPECT_TRUE(source.Set(4));
    // The first result stands: a second Set changes nothing and returns false.
    EXPECT_FALSE(source.Set(5));
    EXPECT_TRUE(calls.empty());
    Frame();
    EXPECT_EQ(calls, (Calls{"4", "second"}));
}

TEST_F(TaskTest, TimeOutsAndCancellingWinOnlyWhenTheyComeFirst) {
    Worker worker(calls);
    CancelSource cancel;
    // The limit is 1 second: a wait of 2 loses to it, one of 0.5 wins.
    const auto late = OrTimeout(worker.Carry(1, 2), 1);
    const auto early = OrTimeout(worker.Carry(2, 0.5), 1);
    const auto cancelled = OrCancelled(worker.Carry(3, 2), cancel.Token());
    const auto all = AllOf(std::vector{worker.Carry(6, 1), worker.Carry(-1, 0.5)});
    cancel.Cancel();
    Play(1.5);
    EXPECT_THROW(late.Get(), TimeoutError);
    EXPECT_EQ(early.Get(), 2);
    EXPECT_THROW(cancelled.Get(), CancelledError);
    EXPECT_THROW(all.Get(), FormatError);
    // Brings the time to 2.5 seconds, so that waits of 2 seconds can end while the worker still
    // exists.
    Play(1);
}

TEST_F(TaskTest, AForgottenTaskLogsItsErrorUnlessItWasCancelled) {
    const LogSink log;
    Worker worker(calls);
    Forget(worker.Carry(-1, 0.1), "carrying");
    // This token is cancelled from the start, and the load of 9 seconds can't end within the 0.2
    // played here.
    Forget(OrCancelled(worker.Carry(1, 9), CancelToken(Property<bool>(true))), "resting");
    Play(0.2);
    ASSERT_EQ(log.Entries().size(), 1U);
    EXPECT_TRUE(log.Has(LogLevel::Exception, "carrying: FormatError: a hole"));
}

TEST_F(TaskTest, TasksDroppedAtTheEndOfTheGameLogNothing) {
    const LogSink log;
    const auto wait = [](Task<int> answer) -> Task<> { co_await answer; };
    {
        const TaskSource<int> request;
        Forget(wait(request.Task()), "waiting");
        request.Fail(std::make_exception_ptr(FormatError("no answer")));
    }
    // No frame has run since the request failed, so the waiting task has not resumed and its error
    // must not be logged.
    DropWaitingTasks();
    EXPECT_TRUE(log.Entries().empty());
}

TEST_F(TaskTest, AGateLetsOneInAtATime) {
    Worker worker(calls);
    const Gate gate;
    Forget(worker.PassGate(gate, 1), "gate");
    Forget(worker.PassGate(gate, 2), "gate");
    Play(0.5);
    EXPECT_EQ(calls, (Calls{"in 1", "out 1", "in 2", "out 2"}));
}

TEST_F(TaskTest, StreamsAndTasksTurnIntoEachOther) {
    auto value = Property<int>::Unset();
    // The property has no value yet, so this task waits for the Set below.
    const auto first = FirstOf<int>(value);
    int seen = 0;
    const auto subscription = ToStream(first).Subscribe([&](int each) { seen = each; });
    value.Set(7);
    Frame(2);
    EXPECT_EQ(seen, 7);
}

TEST_F(TaskTest, ARoutineMayEndItself) {
    Worker worker(calls);
    worker.walk = worker.Walk();
    EXPECT_EQ(calls, Calls{"step 0"});
    Frame(5);
    EXPECT_EQ(calls, (Calls{"step 0", "step 1", "step 2"}));
}

namespace {

struct Scribe {
    explicit Scribe(Calls& calls) : calls(calls) {}
    ~Scribe() { calls.push_back("scribe freed"); }
    Calls& calls;
};

// A service whose task outlives its container.
struct Reporter : IDisposable {
    explicit Reporter(Scribe& scribe) : scribe(scribe) {}
    void Dispose() override { disposed = true; }
    // Uses members after the wait, so both the reporter and its scribe must still be in memory a
    // second later, whatever became of the container.
    Task<> Report() {
        co_await Seconds(1);
        scribe.calls.push_back(disposed ? "wakes up disposed" : "wakes up");
    }
    Scribe& scribe;
    bool disposed = false;
};

// A service whose task belongs to one of its members.
struct Newspaper {
    explicit Newspaper(Scribe& scribe) : reporter(scribe) {}
    // Stands before the reporter, so that the reporter's address differs from that of the
    // newspaper the container made. A lookup by exact address would miss it.
    std::string name = "The Furrow";
    Reporter reporter;
};

} // namespace

TEST_F(TaskTest, AServiceAndItsDependenciesLiveUntilItsLastTaskEnds) {
    const auto byFactory = [](Container& from) { return std::make_shared<Reporter>(from.Get<Scribe>()); };
    // Once the container builds the reporter itself, once a factory does. Both ways must keep the
    // scribe alive as well.
    for (const bool hasFactory : {false, true}) {
        auto container = Container::Make();
        container->Bind<Scribe>([&](Container&) { return std::make_shared<Scribe>(calls); });
        hasFactory ? container->Bind<Reporter>(byFactory) : container->Bind<Reporter>();
        Forget(container->Get<Reporter>().Report(), "report");
        container->Dispose();
        container.reset();
        EXPECT_TRUE(calls.empty());
        Play(1.1);
        // Empties the list too, so the second round starts afresh.
        EXPECT_EQ(std::exchange(calls, {}), (Calls{"wakes up disposed", "scribe freed"}));
    }
}

TEST_F(TaskTest, AServiceLivesUntilATaskOfItsMemberEnds) {
    auto container = Container::Make();
    container->Bind<Scribe>([&](Container&) { return std::make_shared<Scribe>(calls); });
    container->Bind<Newspaper>();
    Forget(container->Get<Newspaper>().reporter.Report(), "report");
    container.reset();
    EXPECT_TRUE(calls.empty());
    Play(1.1);
    EXPECT_EQ(calls, (Calls{"wakes up", "scribe freed"}));
}

TEST_F(TaskTest, AFreedObjectDoesNotHideALivingOne) {
    const char memory[8] = {};
    const auto owner = std::make_shared<int>();
    // This dead entry covers bytes 4 and 5, the living one bytes 0 to 7. Byte 5 lies in both, so
    // the search must go on past the dead entry.
    RegisterKeepAlive(memory + 4, 2, std::weak_ptr<int>(), {});
    RegisterKeepAlive(memory, sizeof memory, owner, {});
    EXPECT_TRUE(FindKeepAlive(memory + 5));
}
