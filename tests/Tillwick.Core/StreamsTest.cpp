/*
 * Tests the stream helpers: combining flags, previous values, retries, switching by an enabler,
 * logging and rolling counters. Most tests subscribe through Note, which turns values, errors and
 * the end of a stream into texts in one shared list, so the order across several streams is
 * checked too. Noted hands over that list and empties it, so each check sees only what came since
 * the last one. Timed behaviour runs on the engine's clock and advances with Play or Frame.
 */
#include "Tillwick.Core/Streams.h"
#include "Kiln/TestEngine.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Core/numbers/RollingValues.h"

using namespace Quorvel;
using namespace Kiln;

namespace {

class StreamsTest : public EngineTest {
protected:
    // Notes what the stream sends as a list of texts.
    template <class T> Subscription Note(const Stream<T>& stream) {
        return stream.Subscribe([this](const T& value) { calls.push_back(FormatValue(value).Text()); },
                                [this](const std::exception_ptr& e) { calls.push_back(ErrorMessage(e)); },
                                [this] { calls.push_back("end"); });
    }
    std::vector<std::string> Noted() { return std::exchange(calls, {}); }

    Subject<int> numbers;
};

using Calls = std::vector<std::string>;

} // namespace

TEST_F(StreamsTest, CombinesFlags) {
    Subject<bool> left;
    Property<bool> right(true);
    const auto both = Note(RXExt::And(left, right));
    const auto any = Note(RXExt::CombineLatestAnyTrue({left, right}));
    EXPECT_TRUE(calls.empty()); // one side has sent nothing yet
    left.Publish(false);
    // An unchanged flag is not filtered out: the second false makes both streams send again.
    left.Publish(false);
    EXPECT_EQ(Noted(), (Calls{"False", "True", "False", "True"}));
    // With no inputs the answer is false and the stream ends at once. The stream over a property
    // stays open, so it notes no "end".
    const auto none = Note(RXExt::CombineLatestAnyTrue({}));
    const auto allTrue = Note(RXExt::CombineLatestAnyFalse({right}));
    EXPECT_EQ(Noted(), (Calls{"False", "end", "False"}));
}

TEST_F(StreamsTest, SendsThePreviousValueAndTheItemsOfACollection) {
    const auto previous = Note(RXExt::Previous(numbers));
    for (const int i : {1, 2, 3})
        numbers.Publish(i);
    // The first number has no predecessor, so nothing is sent until the second arrives, and 3 is
    // never seen.
    EXPECT_EQ(Noted(), (Calls{"1", "2"}));
    Collection<int> items({4, 5});
    const auto all = Note(RXExt::OnCurrentAndAdded(items));
    items.Remove(4);
    items.Add(6);
    EXPECT_EQ(Noted(), (Calls{"4", "5", "6"}));
}

TEST_F(StreamsTest, RetriesAfterEverLongerDelays) {
    const auto failing = Stream<int>::Create([this](const Observer<int>& out) {
        // Runs on each subscription, so it notes the second at which each try begins.
        calls.push_back(std::to_string(std::lround(engine.clock.Time())));
        out.Fail(std::make_exception_ptr(IOError("no net")));
        return Subscription();
    });
    const auto tries = Note(RXExt::RetryAfterDelay<IOError>(failing, TimeSpan::FromSeconds(10), 2));
    Play(60);
    // Two retries follow the first try, after 10 and then 20 more seconds, which gives 0, 10 and
    // 30. Only then does the error reach the subscriber.
    EXPECT_EQ(Noted(), (Calls{"0", "10", "30", "no net"}));
    // The stream fails with an IOError, which is not the type to retry on, so the error is passed
    // on after a single try.
    const auto other = Note(RXExt::RetryAfterDelay<FormatError>(failing, TimeSpan::FromSeconds(10), 2));
    EXPECT_EQ(Noted(), (Calls{"60", "no net"}));
}

TEST_F(StreamsTest, FollowsWhileEnabled) {
    auto& object = engine.world.Make("Panel");
    Property<bool> enabler(false);
    const auto shown = Note(RXExt::WhenEnabled(numbers, object));
    // Multiplying by 10 shows in the shared list which of the two streams sent a value.
    const auto enabled = Note(RXExt::EmitWhenEnabled(numbers.Map([](int i) { return i * 10; }), enabler));
    numbers.Publish(1);
    object.SetActive(false);
    enabler.Set(true);
    numbers.Publish(2);
    // The 2 missed while the object was inactive is not delivered now; only later values get
    // through.
    object.SetActive(true);
    enabler.Set(false);
    numbers.Publish(3);
    EXPECT_EQ(Noted(), (Calls{"1", "20", "3"}));
}

TEST_F(StreamsTest, LogsValues) {
    const LogSink log;
    const auto subscription =
        RXExt::LogTMP(numbers, "coins", [](int i) { return i > 1; }).Subscribe([](int) {});
    numbers.Publish(1);
    numbers.Publish(2);
    ASSERT_EQ(log.Entries().size(), 1U);
    EXPECT_TRUE(log.Has(LogLevel::Information, "): coins | 2"));
}

TEST_F(StreamsTest, ACounterRollsToTheNewAmount) {
    // At 60 days, or 5,184,000 seconds, a 32-bit float can only step by half a second. The roll
    // must still be smooth this late.
    engine.RunFrame(60 * 86400.0); // the game has been running for weeks
    Property<BigDouble> coins(100);
    std::vector<BigDouble> shown;
    const auto subscription = RXExt::ToRollingObservable(coins, 2, 0).Subscribe([&](const BigDouble& value) {
        shown.push_back(value);
    });
    Play(1);
    EXPECT_EQ(shown, std::vector<BigDouble>{100});
    coins.Set(300);
    Play(1);
    // Halfway through the 2 second roll from 100 to 300 the counter shows about 200. It ends on
    // exactly 300, never steps back on the way, and then sends nothing more.
    EXPECT_NEAR(shown.back().ToDouble(), 200, 5);
    EXPECT_GT(shown.size(), 50U);
    Play(1.1);
    EXPECT_EQ(shown.back(), BigDouble(300));
    EXPECT_TRUE(std::ranges::is_sorted(shown, std::less<BigDouble>()));
    const auto count = shown.size();
    Play(1);
    EXPECT_EQ(shown.size(), count);
    coins.Set(50); // falls at once
    Frame(2);
    EXPECT_EQ(shown.back(), BigDouble(50));
}

TEST_F(StreamsTest, ACounterNeverFallsBelowZero) {
    Property<BigDouble> coins(4);
    const auto subscription =
        RXExt::ToRollingObservable(coins, 2, 0.14F).Subscribe([](const BigDouble& value) {
            // Checked inside the callback, so it covers each value on the way down and not just
            // the last.
            EXPECT_GE(value.ToDouble(), 0);
        });
    coins.Set(0);
    Play(1);
}
