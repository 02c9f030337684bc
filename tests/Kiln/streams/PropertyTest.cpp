#include "Kiln/streams/Property.h"
#include "Kiln/base/Log.h"
#include "Kiln/streams/Collection.h"

#include <gtest/gtest.h>

using namespace Kiln;

namespace {

using Values = std::vector<int>;

auto Into(Values& values) {
    return [&values](int value) { values.push_back(value); };
}

} // namespace

TEST(Property, GivesTheCurrentValueAtOnceAndThenOnlyChanges) {
    Property<int> money(5);
    Values seen;
    const auto subscription = money.Subscribe(Into(seen));
    money.Set(5);
    money.Set(7);
    EXPECT_EQ(seen, (Values{5, 7}));
    money.SetAndNotify(7);
    EXPECT_EQ(seen, (Values{5, 7, 7}));
}

TEST(Property, WithoutAValueGivesNothingUntilItIsSet) {
    auto later = Property<int>::Unset();
    Values seen;
    const auto subscription = later.Subscribe(Into(seen));
    EXPECT_TRUE(seen.empty());
    later.Set(0);
    EXPECT_EQ(seen, Values{0});
}

TEST(Property, ANestedSetReachesLaterSubscribersOnceAndInOrder) {
    Property<int> value(0);
    Values first, last;
    const auto a = value.Subscribe(Into(first));
    const auto b = value.Subscribe([&](int each) {
        if (each == 1) value.Set(2);
    });
    const auto c = value.Subscribe(Into(last));
    value.Set(1);
    EXPECT_EQ(first, (Values{0, 1, 2}));
    EXPECT_EQ(last, (Values{0, 2})); // only the newest value, and no older one after it
}

TEST(Property, ASubscriberMayEndItselfAndOthersAndSubscribeAnew) {
    Property<int> value(0);
    Values own, other, fresh;
    Subscription self, neighbour, added;
    self = value.Subscribe([&](int each) {
        own.push_back(each);
        if (each == 0) return;
        neighbour.End();
        added = value.Subscribe(Into(fresh));
        self.End();
        own.push_back(-1); // the captured variables still exist
    });
    neighbour = value.Subscribe(Into(other));
    value.Set(1);
    value.Set(2);
    EXPECT_EQ(own, (Values{0, 1, -1}));
    EXPECT_EQ(other, Values{0});
    EXPECT_EQ(fresh, (Values{1, 2}));
}

TEST(Property, ASubscribersErrorIsLoggedAndHarmsNobody) {
    const LogSink log;
    Property<int> value(0);
    Values last;
    const auto a = value.Subscribe([](int each) {
        if (each == 1) throw Error("no");
    });
    const auto b = value.Subscribe(Into(last));
    value.Set(1);
    value.Set(2);
    EXPECT_EQ(last, (Values{0, 1, 2}));
    ASSERT_EQ(log.Entries().size(), 1U);
    EXPECT_TRUE(log.Has(LogLevel::Exception, "ASubscribersErrorIsLoggedAndHarmsNobody_Test::TestBody()"));
}

TEST(Property, ASubscriberKeepsADerivedPropertyAlive) {
    Property<int> source(1);
    auto derived =
        std::make_unique<ReadOnlyProperty<int>>(source.Map([](int x) { return x * 2; }).ToProperty());
    Values seen;
    const auto subscription = derived->Subscribe([&](int each) {
        seen.push_back(each);
        if (each == 4) derived.reset();
    });
    source.Set(2);
    source.Set(3);
    EXPECT_EQ(seen, (Values{2, 4, 6}));
}

TEST(Stream, HandlesMayBeFreedDuringTheirFirstValue) {
    int notices = 0;
    auto stream = std::make_unique<Stream<int>>(Property<int>(1).StartWith(0));
    const auto a = stream->Subscribe([&](int) {
        ++notices;
        stream.reset();
    });
    auto derived = std::make_unique<Derived<int>>();
    const auto b = derived->Subscribe([&](int) {
        ++notices;
        derived.reset();
    });
    derived->Follow(Property<int>(1));
    auto result = std::make_unique<OneShot<int>>();
    const auto c = result->Subscribe([&](int) {
        ++notices;
        result.reset();
    });
    result->Set(1);
    EXPECT_EQ(notices, 4);
}

TEST(Property, ADerivedPropertyMayGetItsSourceLater) {
    Derived<int> total;
    Values seen;
    const auto early = total.Subscribe(Into(seen)); // like a view that subscribes before the source is known
    Property<int> source(3);
    total.Follow(source);
    source.Set(4);
    EXPECT_EQ(seen, (Values{3, 4}));
}

TEST(Subject, DeliversNestedValuesFirst) {
    const Subject<int> notices;
    Values first, last;
    const auto a = notices.Subscribe([&](int each) {
        first.push_back(each);
        if (each == 1) notices.Publish(2);
    });
    const auto b = notices.Subscribe(Into(last));
    notices.Publish(1);
    EXPECT_EQ(first, (Values{1, 2}));
    EXPECT_EQ(last, (Values{2, 1}));
}

TEST(Subject, CompletesPresentAndLaterSubscribers) {
    const Subject<int> notices;
    int completions = 0;
    const auto count = [&] { ++completions; };
    const auto a = notices.Subscribe([](int) {}, nullptr, count);
    notices.Complete();
    notices.Publish(1);
    const auto b = notices.Subscribe([](int) { FAIL(); }, nullptr, count);
    EXPECT_EQ(completions, 2);
}

TEST(OneShot, GivesItsResultToLateSubscribersToo) {
    const OneShot<int> result;
    Values seen;
    const auto early = result.Subscribe(Into(seen));
    result.Set(4);
    result.Set(5);
    const auto late = result.Subscribe(Into(seen));
    EXPECT_EQ(seen, (Values{4, 4}));

    const OneShot<int> failed;
    failed.Fail(std::make_exception_ptr(Error("no")));
    failed.Set(6);
    EXPECT_FALSE(failed.IsSet());
}

TEST(Subscriptions, EndsSubscriptionsAddedAfterItsEnd) {
    Property<int> value(0);
    Values seen;
    Subscriptions owner;
    value.Subscribe(Into(seen)).AddTo(owner);
    owner.End();
    value.Subscribe(Into(seen)).AddTo(owner);
    value.Set(1);
    EXPECT_EQ(seen, (Values{0, 0}));
}

TEST(Collection, SendsAddedItemsAndItsCount) {
    Collection<int> items(Values{1});
    Values added;
    std::vector<std::size_t> counts;
    const auto a = items.Added().Subscribe(Into(added));
    const auto n = items.Count().Subscribe([&](std::size_t count) { counts.push_back(count); });
    items.Add(2);
    items.Remove(1);
    items.Replace(0, 3);
    EXPECT_EQ(added, Values{2});
    EXPECT_EQ(counts, (std::vector<std::size_t>{1, 2, 1}));
    EXPECT_EQ(items.Items(), Values{3});
}

TEST(Collection, CanAddACopyOfItsOwnItem) {
    Collection<std::string> items({std::string(40, 'x')}); // too long for the small-string buffer
    std::string added;
    const auto a = items.Added().Subscribe([&](const std::string& item) { added = item; });
    items.Add(items[0]);
    EXPECT_EQ(added, items[0]);
}

TEST(Dictionary, KeepsTheOrderOfArrivalAcrossRemovals) {
    Dictionary<std::string, int> plots;
    for (const auto* name : {"c", "a", "b"})
        plots.Set(name, 1);
    plots.Remove("a");
    plots.Set("b", 5);
    ASSERT_EQ(plots.Size(), 2U);
    EXPECT_EQ(plots.Items()[0].first, "c");
    EXPECT_EQ(*plots.Find("b"), 5);
    EXPECT_EQ(plots.Find("a"), nullptr);
}
