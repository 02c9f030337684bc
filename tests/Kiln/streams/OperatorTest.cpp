#include "Kiln/base/Log.h"
#include "Kiln/streams/CombineLatest.h"

#include <gtest/gtest.h>

#include <cmath>
#include <functional>

using namespace Kiln;

namespace {

using Values = std::vector<int>;

// Everything a stream sends while the source gets 1, 2, 2, 3, as text; "|" is the completion, "!" an error.
std::string Play(const std::function<Stream<int>(const Subject<int>&)>& make) {
    const Subject<int> source;
    std::string seen;
    const auto subscription =
        make(source).Subscribe([&](int value) { seen += std::to_string(value) + " "; },
                               [&](const std::exception_ptr&) { seen += "!"; }, [&] { seen += "|"; });
    for (const int value : {1, 2, 2, 3})
        source.Publish(value);
    source.Complete();
    return seen;
}

int Fail(int value) {
    if (value == 2) throw FormatError("two");
    return value;
}

// Each function makes a stream that fails. The log names the function.
struct Culprit {
    static Stream<int> InMap(const Property<int>& two) {
        return two.Map([](int x) { return Fail(x); });
    }
    static Stream<int> InFlatMap(const Property<int>& two) {
        return two.FlatMap([](int x) { return Just(Fail(x)); });
    }
    static Stream<int> InCombineLatest(const Property<int>& two) {
        return CombineLatest(two, Just(1.5F), [](int x, float) { return Fail(x); });
    }
};

} // namespace

TEST(Stream, OperatorsSendWhatTheirNamesSay) {
    using S = const Subject<int>&;
    const std::vector<std::pair<std::function<Stream<int>(S)>, std::string>> cases = {
        {[](S s) { return s.Map([](int x) { return x * 10; }); }, "10 20 20 30 |"},
        {[](S s) { return s.Filter([](int x) { return x != 2; }); }, "1 3 |"},
        {[](S s) { return s.Distinct(); }, "1 2 3 |"},
        {[](S s) { return s.StartWith(0); }, "0 1 2 2 3 |"},
        {[](S s) { return s.Take(2); }, "1 2 |"},
        {[](S s) { return s.Skip(3); }, "3 |"},
        {[](S s) { return s.First([](int x) { return x > 1; }); }, "2 |"},
        {[](S s) { return s.TakeWhile([](int x) { return x < 2; }); }, "1 |"},
        {[](S s) { return s.TakeUntil(s.Filter([](int x) { return x == 2; })); }, "1 |"},
        {[](S s) { return s.Pairwise([](int a, int b) { return a * 10 + b; }); }, "12 22 23 |"},
        {[](S s) { return s.Scan(100, [](int sum, int x) { return sum + x; }); }, "101 103 105 108 |"},
        {[](S s) { return s.SwitchMap([](int x) { return Just(x).Concat(Just(-x)); }); },
         "1 -1 2 -2 2 -2 3 -3 |"},
        {[](S s) { return s.FlatMap([](int x) { return Just(x); }); }, "1 2 2 3 |"},
        {[](S s) { return s.Concat(Just(9)); }, "1 2 2 3 9 |"},
        {[](S s) { return Merge(s, Just(9)); }, "9 1 2 2 3 |"},
        {[](S s) { return s.Map(Fail); }, "1 !"},
        {[](S s) { return s.Map(Fail).Catch<FormatError>([](const auto&) { return Just(7); }); }, "1 7 |"},
        {[](S s) { return s.Map(Fail).Catch<IOError>([](const auto&) { return Just(7); }); }, "1 !"},
    };
    for (std::size_t i = 0; i < cases.size(); ++i)
        EXPECT_EQ(Play(cases[i].first), cases[i].second) << i;
}

TEST(Stream, EachSubscriptionHasItsOwnState) {
    Property<int> value(1);
    const auto sums = value.Scan(0, [](int sum, int x) { return sum + x; });
    Values first, second;
    const auto a = sums.Subscribe([&](int x) { first.push_back(x); });
    value.Set(2);
    const auto b = sums.Subscribe([&](int x) { second.push_back(x); });
    EXPECT_EQ(first, (Values{1, 3}));
    EXPECT_EQ(second, Values{2});
}

TEST(Stream, TakeSendsNoMoreEvenIfASubscriberPublishes) {
    const Subject<int> source;
    Values seen;
    const auto subscription = source.Take(1).Subscribe([&](int value) {
        seen.push_back(value);
        if (value == 1) source.Publish(2);
    });
    source.Publish(1);
    EXPECT_EQ(seen, Values{1});
}

TEST(Stream, SwitchMapDropsTheOldStreamEvenIfASubscriberSwitches) {
    Property<int> outer(0);
    Property<int> inner(10);
    Values seen;
    const auto subscription = outer.SwitchMap([&](int x) { return inner.Map([x](int y) { return x + y; }); })
                                  .Subscribe([&](int value) {
                                      seen.push_back(value);
                                      if (value == 11) outer.Set(2);
                                  });
    outer.Set(1);
    inner.Set(20);
    EXPECT_EQ(seen, (Values{10, 11, 12, 22}));
}

TEST(Stream, SwitchMapKeepsAValueThatIsSetWhileMakingAStream) {
    Property<int> source(0);
    Values seen;
    const auto make = [&](int value) {
        if (value == 1) source.Set(2);
        return Just(value);
    };
    const auto subscription = source.SwitchMap(make).Subscribe([&](int value) { seen.push_back(value); });
    source.Set(1);
    EXPECT_EQ(seen, (Values{0, 2}));
}

TEST(Stream, UnhandledErrorsAreLoggedWithTheFunctionThatFailed) {
    const LogSink log;
    const Property<int> two(2);
    for (const auto make : {Culprit::InMap, Culprit::InFlatMap, Culprit::InCombineLatest})
        const auto subscription = make(two).Subscribe([](int) {});
    const auto withoutSubscribers = Culprit::InMap(two).ToProperty();
    ASSERT_EQ(log.Entries().size(), 4U);
    for (const std::string culprit : {"InMap", "InFlatMap", "InCombineLatest"})
        EXPECT_TRUE(log.Has(LogLevel::Exception, "Culprit::" + culprit + "(")) << culprit;
    EXPECT_TRUE(log.Has(LogLevel::Exception, "FormatError: two"));
}

TEST(Stream, ShareSubscribesOnceForAllSubscribers) {
    int subscriptions = 0;
    const Subject<int> source;
    const auto shared = Defer([&] {
                            ++subscriptions;
                            return source;
                        }).Share();
    {
        const auto a = shared.Subscribe([](int) {});
        const auto b = shared.Subscribe([](int) {});
        EXPECT_EQ(subscriptions, 1);
    }
    EXPECT_FALSE(source.HasSubscribers());
    const auto c = shared.Subscribe([](int) {});
    EXPECT_EQ(subscriptions, 2);
}

TEST(Stream, ShareSubscribesAgainAfterTheEnd) {
    std::vector<Subject<int>> sources;
    const auto shared = Defer([&] { return sources.emplace_back(); }).Share();
    Subscription again;
    const auto retry = [&] { again = shared.Subscribe([](int) {}); };
    const auto a = shared.Subscribe([](int) {}, nullptr, retry);
    const auto b = shared.Subscribe([](int) {}); // still subscribed when "a" subscribes again
    const auto first = sources[0];
    first.Complete();
    EXPECT_EQ(sources.size(), 2U);
    EXPECT_TRUE(sources[1].HasSubscribers());
}

TEST(CombineLatest, WaitsForAllAndThenFollowsEach) {
    Property<int> a(1);
    auto b = Property<int>::Unset();
    Values seen;
    const auto both = CombineLatest(a, b, [](int x, int y) { return x * 10 + y; });
    const auto subscription = both.Subscribe([&](int value) { seen.push_back(value); });
    a.Set(2);
    b.Set(3);
    a.Set(4);
    EXPECT_EQ(seen, (Values{23, 43}));
}

TEST(CombineLatest, FoldsAListFromTheLeft) {
    const auto append = [](int sum, int x) { return sum * 10 + x; };
    const std::vector<Stream<int>> streams = {Property<int>(1), Property<int>(2)};
    Values seen;
    const auto into = [&](int value) { seen.push_back(value); };
    const auto a = CombineLatest(streams, 9, append).Subscribe(into);
    const auto b = CombineLatest(streams, append).Subscribe(into);
    const auto c = CombineLatest(std::vector<Stream<int>>(), 9, append).Subscribe(into);
    EXPECT_EQ(seen, (Values{912, 12, 9}));
    EXPECT_THROW(CombineLatest(std::vector<Stream<int>>(), append), InvalidOperationError);
}

TEST(Stream, TimedOperatorsFollowTheirScheduler) {
    TimerQueue time;
    const Subject<int> source;
    std::vector<std::string> seen;
    const auto into = [&](const std::string& name) {
        return [&, name](int value) {
            seen.push_back(name + std::to_string(value) + "@" + std::to_string(std::lround(time.Now())));
        };
    };
    const auto a = source.Delay(5, time).Subscribe(into("delay"));
    const auto b = source.Debounce(2, time).Subscribe(into("debounce"));
    source.Publish(1);
    time.Advance(1);
    source.Publish(2);
    time.Advance(20);
    EXPECT_EQ(seen, (std::vector<std::string>{"debounce2@3", "delay1@5", "delay2@6"}));
}
