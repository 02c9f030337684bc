/*
 * Runs functions when a clock moved by its owner reaches their time. At puts an entry into a heap,
 * and JumpTo and Advance take out the due entries and run them. Ending a timer only empties its
 * entry, which stays in the heap until it is due or swept out. A repeating timer is a chain of
 * single ones, and a separate queue makes nested actions wait for the running one.
 */
#include "Kiln/streams/Scheduler.h"

#include "Kiln/base/Log.h"

#include <algorithm>
#include <utility>

namespace Kiln {

namespace {

// A repeating timer. It schedules the next run before the current one, so that the function can end it.
class Repetition : public IEnds, public std::enable_shared_from_this<Repetition> {
public:
    Repetition(IScheduler& scheduler, double period, std::function<void()> action)
        : _scheduler(scheduler), _period(period), _action(std::move(action)) {}

    void AskFor(double time) {
        _next = _scheduler.At(time, [self = shared_from_this(), time] { self->Run(time); });
    }

    void End() override {
        _ended = true;
        _next.End();
    }
    bool Ended() const override { return _ended; }

private:
    void Run(double time) {
        const double now = _scheduler.Now();
        // Keeps the rhythm unless a whole period was missed. With period 1, a run due at 5 is
        // followed by one at 6 if it is now 5.2, but at 9.5 if it is now 8.5.
        AskFor(time + _period > now ? time + _period : now + _period);
        _action();
    }

    IScheduler& _scheduler;
    double _period;
    std::function<void()> _action;
    Subscription _next;
    bool _ended = false;
};

} // namespace

Subscription IScheduler::Every(double firstAfter, double period, std::function<void()> action) {
    const auto repetition = std::make_shared<Repetition>(*this, period, std::move(action));
    repetition->AskFor(Now() + firstAfter);
    return Subscription(repetition);
}

struct TimerQueue::Entry : IEnds {
    Entry(double time, std::uint64_t number, std::function<void()> action)
        : time(time), number(number), action(std::move(action)) {}

    // Empties the entry first, so that it already counts as ended while the function's captured
    // objects are destroyed.
    void End() override { const auto released = std::exchange(action, nullptr); }
    bool Ended() const override { return !action; }

    double time;
    std::uint64_t number;
    std::function<void()> action;
};

// The heap functions put the greatest element in front, so the greatest must be the earliest; the
// number keeps equal times in order of request.
bool TimerQueue::Later::operator()(const std::shared_ptr<Entry>& a, const std::shared_ptr<Entry>& b) const {
    return a->time != b->time ? a->time > b->time : a->number > b->number;
}

Subscription TimerQueue::At(double time, std::function<void()> action) {
    // Many timers end long before they are due: removes them from time to time.
    if (_entries.size() >= _sweepAt) {
        std::erase_if(_entries, [](const auto& entry) { return entry->Ended(); });
        std::ranges::make_heap(_entries, Later());
        // With 50 entries left the next sweep comes at 100, with 20 left at 64.
        _sweepAt = std::max<std::size_t>(64, _entries.size() * 2);
    }
    const auto entry = std::make_shared<Entry>(std::max(time, _now), _count++, std::move(action));
    _entries.push_back(entry);
    std::ranges::push_heap(_entries, Later());
    return Subscription(entry);
}

void TimerQueue::MoveTo(double time) { _now = std::max(_now, time); }

void TimerQueue::JumpTo(double time) {
    MoveTo(time);
    RunDue();
}

void TimerQueue::Advance(double seconds) {
    const double end = _now + seconds;
    while (!_entries.empty() && _entries.front()->time <= end)
        JumpTo(_entries.front()->time);
    _now = end;
}

void TimerQueue::RunDue() {
    // Collected before any of them runs, so that functions scheduled meanwhile wait even if
    // already due. An entry ended by an earlier one is empty by its turn and is skipped.
    std::vector<std::shared_ptr<Entry>> due;
    while (!_entries.empty() && _entries.front()->time <= _now) {
        std::ranges::pop_heap(_entries, Later());
        due.push_back(std::move(_entries.back()));
        _entries.pop_back();
    }
    for (const auto& entry : due) {
        if (auto action = std::exchange(entry->action, nullptr)) RunSafely("a timer", std::move(action));
    }
}

void CurrentThreadQueue::Run(std::function<void()> action) {
    _waiting.push_back(std::move(action));
    if (_running) return;
    _running = true;
    // An error drops the waiting actions too, as it would have ended a sequence of plain calls.
    try {
        // An action may add others and so reallocate the vector: hence the index, the size read
        // anew, and the action moved out before it runs.
        for (std::size_t i = 0; i < _waiting.size(); ++i)
            std::exchange(_waiting[i], nullptr)();
    } catch (...) {
        _waiting.clear();
        _running = false;
        throw;
    }
    _waiting.clear();
    _running = false;
}

} // namespace Kiln
