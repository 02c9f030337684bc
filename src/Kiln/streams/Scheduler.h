#pragma once

#include "Kiln/streams/Subscription.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace Kiln {

// Runs functions later, in order of their time and then first in, first out; never inside the call that
// schedules them. Times are in seconds of the scheduler's own clock.
class IScheduler {
public:
    virtual ~IScheduler() = default;
    virtual double Now() const = 0;
    // Runs the function once, as soon as the clock has reached that time.
    virtual Subscription At(double time, std::function<void()> action) = 0;

    Subscription After(double seconds, std::function<void()> action) {
        return At(Now() + seconds, std::move(action));
    }
    // Runs the function repeatedly. After a long gap it runs once, not once for each missed period.
    Subscription Every(double firstAfter, double period, std::function<void()> action);
};

// A scheduler whose clock is moved by its owner, such as the frame loop or a test.
class TimerQueue : public IScheduler {
public:
    double Now() const override { return _now; }
    Subscription At(double time, std::function<void()> action) override;

    // Moves the clock without running anything.
    void MoveTo(double time);
    // Moves the clock and runs what is due. Functions scheduled meanwhile wait for the next call.
    void JumpTo(double time);
    // Moves the clock from one due time to the next, so that everything runs at its own time.
    void Advance(double seconds);

    bool Empty() const { return _entries.empty(); }

private:
    struct Entry;
    struct Later {
        bool operator()(const std::shared_ptr<Entry>& a, const std::shared_ptr<Entry>& b) const;
    };

    void RunDue();

    std::vector<std::shared_ptr<Entry>> _entries; // a heap, the next one first
    std::size_t _sweepAt = 64;
    double _now = 0;
    std::uint64_t _count = 0;
};

// Runs an action at once or, while this queue is running others, after them.
class CurrentThreadQueue {
public:
    void Run(std::function<void()> action);

private:
    std::vector<std::function<void()>> _waiting;
    bool _running = false;
};

// The schedulers of the frame loop: with the game's time scale, and without it. Both stop while the game is
// paused.
IScheduler& MainThread();
IScheduler& MainThreadUnscaled();

} // namespace Kiln
