#pragma once

#include "Kiln/engine/Clock.h"
#include "Kiln/streams/Property.h"

#include <functional>
#include <mutex>
#include <vector>

namespace Kiln {

// Work that waits for its time: posted functions, timers, and streams that count frames.
class FrameLoop {
public:
    explicit FrameLoop(Clock& clock) : _clock(clock) {}

    // From any thread.
    void Post(std::function<void()> action);

    IScheduler& Timers() { return _timers; }
    IScheduler& UnscaledTimers() { return _unscaledTimers; }
    Stream<std::int64_t> EveryFrame();
    Stream<std::int64_t> AfterFrames(int frames);

    // The phases of a frame: what was posted and is due comes before the components, what counts frames
    // after them.
    void RunPosted();
    void RunTimers();
    void RunFrameStreams();

private:
    Clock& _clock;
    TimerQueue _timers;
    TimerQueue _unscaledTimers;
    TimerQueue _frames; // its clock counts frames
    Subject<std::int64_t> _everyFrame;
    std::mutex _mutex;
    std::vector<std::function<void()>> _posted;
};

} // namespace Kiln
