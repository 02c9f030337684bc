/*
 * Runs the work that waits for a frame. Posted functions from any thread collect in one mailbox,
 * which is emptied once a frame; timers and frame counts wait in queues that are moved to the
 * clock's values. The engine calls BeginFrame, RunPosted, RunTimers and RunFrameStreams in that
 * order.
 */
#include "Kiln/engine/FrameLoop.h"

#include "Kiln/base/Log.h"
#include "Kiln/tasks/Resumption.h"

#include <mutex>
#include <utility>
#include <vector>

namespace Kiln {

namespace {

// Functions posted for the next frame. What other threads post after the loop has ended is dropped.
class Mailbox {
public:
    using Actions = std::vector<std::function<void()>>;

    void Add(std::function<void()> action) {
        const std::scoped_lock lock(_mutex);
        if (_isOpen) _actions.push_back(std::move(action));
    }
    Actions Take() {
        const std::scoped_lock lock(_mutex);
        // Empties the list under the lock, but the functions run without it, so they can post
        // more; that waits for the next frame.
        return std::exchange(_actions, {});
    }
    void Open(bool isOpen) {
        const std::scoped_lock lock(_mutex);
        _isOpen = isOpen;
    }

private:
    std::mutex _mutex;
    Actions _actions;
    bool _isOpen = false;
};

Mailbox& Posted() {
    static auto* mailbox = new Mailbox(); // never freed: threads of any lifetime use it
    return *mailbox;
}

} // namespace

void Post(std::function<void()> action) { Posted().Add(std::move(action)); }

FrameLoop::FrameLoop(Clock& clock) : _clock(clock) { Posted().Open(true); }

FrameLoop::~FrameLoop() {
    // Closed before it is emptied, so no thread can add anything in between.
    Posted().Open(false);
    Posted().Take();
}

Stream<std::int64_t> FrameLoop::EveryFrame() {
    return Stream<std::int64_t>::Create([this](const Observer<std::int64_t>& out) {
        // Someone who subscribes in frame 10, before that frame is published, gets 11 first.
        return _everyFrame.Subscribe([out, subscribedIn = _clock.FrameCount()](std::int64_t frame) {
            if (frame > subscribedIn) out.Next(frame);
        });
    });
}

Stream<std::int64_t> FrameLoop::AfterFrames(int frames) {
    return Stream<std::int64_t>::Create([this, frames](const Observer<std::int64_t>& out) {
        // Asked in frame 10 for 3 frames, this fires in frame 13.
        return _frames.At(static_cast<double>(_clock.FrameCount() + frames), [this, out] {
            out.Next(_clock.FrameCount());
            out.Complete();
        });
    });
}

void FrameLoop::BeginFrame() {
    _timers.MoveTo(_clock.Time());
    _unscaledTimers.MoveTo(_clock.UnscaledTime());
}

void FrameLoop::RunPosted() {
    // Each function is destroyed, with what it holds, before the next one runs.
    for (auto& action : Posted().Take())
        RunSafely("posted work", std::exchange(action, nullptr));
}

void FrameLoop::RunTimers() {
    _timers.JumpTo(_clock.Time());
    _unscaledTimers.JumpTo(_clock.UnscaledTime());
}

void FrameLoop::RunFrameStreams() {
    const auto frame = _clock.FrameCount();
    _frames.JumpTo(static_cast<double>(frame));
    _everyFrame.Publish(frame);
}

} // namespace Kiln
