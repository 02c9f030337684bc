/*
 * Checks in which order and at which moment queued actions run, with time moved by hand through
 * JumpTo and Advance. Each action leaves a mark in a string or a counter, which the test then
 * compares. Subscriptions stay in variables because a timer ends with its subscription.
 */
#include "Kiln/streams/Scheduler.h"

#include "Kiln/base/Error.h"

#include <gtest/gtest.h>

using namespace Kiln;

TEST(TimerQueue, RunsByTimeThenFirstInFirstOutAndNeverInline) {
    TimerQueue queue;
    std::string order;
    const auto a = queue.After(2, [&] { order += "a"; });
    const auto b = queue.After(1, [&] { order += "b"; });
    // Declared outside the callback, or the timer made there would end with it.
    Subscription d;
    const auto c = queue.After(1, [&] {
        order += "c";
        d = queue.After(0, [&] { order += "d"; });
    });
    queue.JumpTo(5);
    EXPECT_EQ(order, "bca"); // d runs in the next call
    queue.JumpTo(5);
    EXPECT_EQ(order, "bcad");
}

TEST(TimerQueue, ARepeatingTimerRunsOnceAfterALongGap) {
    TimerQueue queue;
    int runs = 0;
    const auto timer = queue.Every(1, 1, [&] { ++runs; });
    queue.JumpTo(100);
    EXPECT_EQ(runs, 1);
    queue.JumpTo(101);
    EXPECT_EQ(runs, 2);
    queue.Advance(10); // Advance, unlike JumpTo, skips no repetition
    EXPECT_EQ(runs, 12);
}

TEST(TimerQueue, StaysInOrderWhenManyTimersHaveEnded) {
    TimerQueue queue;
    std::string order;
    std::vector<Subscription> kept;
    for (int i = 0; i < 100; ++i) {
        const int time = i % 10;
        auto timer = queue.After(time, [&, time] { order += std::to_string(time); });
        // Keeps i = 0, 11, 22 up to 99, whose last digits are 0 to 9: one timer for each time.
        if (i % 11 == 0) kept.push_back(std::move(timer)); // the others end at once
    }
    queue.JumpTo(10);
    EXPECT_EQ(order, "0123456789");
}

TEST(CurrentThreadQueue, RunsAnActionRightAfterTheOneThatAskedForIt) {
    CurrentThreadQueue queue;
    EXPECT_THROW(queue.Run([] { throw Error("no"); }), Error); // doesn't stop the queue
    std::string order;
    queue.Run([&] {
        queue.Run([&] { order += "b"; });
        order += "a";
    });
    EXPECT_EQ(order, "ab");
}
