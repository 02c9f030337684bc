#include "Kiln/engine/FrameLoop.h"

#include "Kiln/base/Log.h"

#include <utility>

namespace Kiln {

void FrameLoop::Post(std::function<void()> action) {
    const std::scoped_lock lock(_mutex);
    _posted.push_back(std::move(action));
}

Stream<std::int64_t> FrameLoop::EveryFrame() {
    return Stream<std::int64_t>::Create([this](const Observer<std::int64_t>& out) {
        return _everyFrame.Subscribe([out, subscribedIn = _clock.FrameCount()](std::int64_t frame) {
            if (frame > subscribedIn) out.Next(frame);
        });
    });
}

Stream<std::int64_t> FrameLoop::AfterFrames(int frames) {
    return Stream<std::int64_t>::Create([this, frames](const Observer<std::int64_t>& out) {
        return _frames.At(static_cast<double>(_clock.FrameCount() + frames), [this, out] {
            out.Next(_clock.FrameCount());
            out.Complete();
        });
    });
}

void FrameLoop::RunPosted() {
    std::vector<std::function<void()>> posted;
    {
        const std::scoped_lock lock(_mutex);
        posted.swap(_posted);
    }
    for (auto& action : posted) {
        try {
            std::exchange(action, nullptr)();
        } catch (...) {
            LogError("posted work", std::current_exception());
        }
    }
}

void FrameLoop::RunTimers() {
    _timers.JumpTo(_clock.Time());
    _unscaledTimers.JumpTo(_clock.UnscaledTime());
}

void FrameLoop::RunFrameStreams() {
    const auto frame = _clock.FrameCount();
    _frames.JumpTo(static_cast<double>(frame));
    try {
        _everyFrame.Publish(frame);
    } catch (...) {
        LogError("a stream of frames", std::current_exception());
    }
}

} // namespace Kiln
