#pragma once

#include "Kiln/engine/Clock.h"
#include "Kiln/streams/Property.h"

#include <cstdint>

namespace Kiln {

// Work that waits for its time: posted functions, timers, and streams that count frames.
class FrameLoop {
public:
    explicit FrameLoop(Clock& clock);
    ~FrameLoop();
    FrameLoop(const FrameLoop&) = delete;
    FrameLoop& operator=(const FrameLoop&) = delete;

    IScheduler& Timers() { return _timers; }
    IScheduler& UnscaledTimers() { return _unscaledTimers; }
    Stream<std::int64_t> EveryFrame();
    Stream<std::int64_t> AfterFrames(int frames);

    // Moves the timers' clocks to the frame's time, so that new timers count from there.
    void BeginFrame();
    // The phases of a frame: posted functions and timers run before OnFrame, streams that count frames after
    // it.
    void RunPosted();
    void RunTimers();
    void RunFrameStreams();

private:
    Clock& _clock;
    TimerQueue _timers;
    TimerQueue _unscaledTimers;
    TimerQueue _frames; // counts frames instead of seconds
    Subject<std::int64_t> _everyFrame;
};

} // namespace Kiln
