#include "Quorvel.Kestrun/core/KestrunSdkHost.h"

#include "Kiln/engine/Engine.h"
#include "Quorvel.Kestrun/core/LoggerService.h"

#include <algorithm>
#include <utility>

namespace Quorvel::Kestrun {

std::shared_ptr<KestrunSdkHost> KestrunSdkHost::Acquire() {
    if (!_instance) {
        auto& host = Kiln::Engine::Current().world.Make("__KestrunSdkHost").AddComponent<KestrunSdkHost>();
        _instance = std::static_pointer_cast<KestrunSdkHost>(host.shared_from_this());
        LoggerService::Log("KestrunSdkHost Created");
    }
    ++_referenceCount;
    return _instance;
}

void KestrunSdkHost::Release(const std::shared_ptr<KestrunSdkHost>& host) {
    if (!host || host != _instance || --_referenceCount > 0) return;
    std::exchange(_instance, nullptr)->Object().Destroy();
    LoggerService::Log("KestrunSdkHost Released");
}

double KestrunSdkHost::CurrentTimeSeconds() { return Kiln::Engine::Current().clock.MonotonicSeconds(); }

ISdkScheduler::Handle KestrunSdkHost::ScheduleDelayed(std::function<void()> callback, Kiln::TimeSpan delay) {
    return Enqueue(std::move(callback), std::max(0.0, delay.TotalSeconds()), 0);
}

ISdkScheduler::Handle KestrunSdkHost::ScheduleRepeating(std::function<void()> callback,
                                                        Kiln::TimeSpan interval, bool runImmediately) {
    const double seconds = interval.TotalSeconds();
    if (seconds <= 0) throw Kiln::ArgumentError("Repeating interval must be positive.");
    return Enqueue(std::move(callback), runImmediately ? 0 : seconds, seconds);
}

ISdkScheduler::Handle KestrunSdkHost::Enqueue(std::function<void()> callback, double delay,
                                              double repeatInterval) {
    if (!callback) throw Kiln::ArgumentNullError("callback");
    const auto action = std::make_shared<ScheduledAction>();
    action->Callback = std::move(callback);
    action->NextRunAtSeconds = CurrentTimeSeconds() + delay;
    action->RepeatIntervalSeconds = repeatInterval;
    const std::scoped_lock lock(_mutex);
    if (_isDestroyed)
        action->End();
    else
        _pendingActions.push_back(action);
    return action;
}

Kiln::Task<> KestrunSdkHost::DelayAsync(Kiln::TimeSpan delay, const Kiln::CancelToken& token) {
    // Cancels the task if the scheduled action is destroyed before it has run, because the token was
    // cancelled or the host destroyed.
    struct Wait {
        ~Wait() { source.Fail(std::make_exception_ptr(Kiln::CancelledError())); }
        Kiln::TaskSource<> source;
        Kiln::Subscription cancellation;
    };
    const auto wait = std::make_shared<Wait>();
    const auto task = wait->source.Task();
    if (token.IsCancelled()) return task;
    if (delay.Ticks() <= 0) {
        wait->source.Set();
        return task;
    }
    const auto action = ScheduleDelayed([wait] { wait->source.Set(); }, delay);
    wait->cancellation = token.OnCancel([weak = std::weak_ptr(action)] {
        if (const auto waiting = weak.lock()) waiting->End();
    });
    return task;
}

void KestrunSdkHost::OnCreated() {
    Object().KeepAcrossScenes();
    const auto& engine = Kiln::Engine::Current();
    Add(engine.WhenPaused().Subscribe([this](bool isPaused) {
        LoggerService::Log("KestrunSdkHost OnApplicationPause");
        _pauseChanged.Publish(isPaused);
    }));
    Add(engine.WhenFocused().Subscribe([this](bool isFocused) {
        LoggerService::Log("KestrunSdkHost OnApplicationFocus");
        _focusChanged.Publish(isFocused);
    }));
    Add(engine.WhenQuitting().Subscribe([this](bool) {
        LoggerService::Log("KestrunSdkHost OnApplicationQuit");
        _quitRequested.Publish(true);
    }));
}

void KestrunSdkHost::OnFrame() {
    std::ranges::move(TakePending(), std::back_inserter(_scheduledActions));
    std::erase_if(_scheduledActions, [](const auto& action) { return action->Ended(); });
    if (_scheduledActions.empty()) return;

    const double now = CurrentTimeSeconds();
    for (std::size_t i = _scheduledActions.size(); i-- > 0;) {
        const auto action = _scheduledActions[i];
        if (action->Ended() || now < action->NextRunAtSeconds) continue;
        try {
            action->Callback();
        } catch (...) {
            LoggerService::LogException("Exception in KestrunSdkHost scheduled action",
                                        std::current_exception());
        }
        if (action->RepeatIntervalSeconds > 0)
            action->NextRunAtSeconds = now + action->RepeatIntervalSeconds;
        else
            action->End();
    }
    std::erase_if(_scheduledActions, [](const auto& action) { return action->Ended(); });
}

void KestrunSdkHost::OnDestroyed() {
    {
        const std::scoped_lock lock(_mutex);
        _isDestroyed = true;
    }
    for (const auto& actions : {TakePending(), std::exchange(_scheduledActions, {})})
        for (const auto& action : actions)
            action->End();
    if (_instance.get() != this) return;
    _instance = nullptr;
    _referenceCount = 0;
}

KestrunSdkHost::Actions KestrunSdkHost::TakePending() {
    const std::scoped_lock lock(_mutex);
    return std::exchange(_pendingActions, {});
}

} // namespace Quorvel::Kestrun
