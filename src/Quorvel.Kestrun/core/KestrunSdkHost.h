#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Quorvel.Kestrun/core/ISdkScheduler.h"

#include <atomic>
#include <mutex>
#include <vector>

namespace Quorvel::Kestrun {

// Gives the SDK its turn in every frame and tells it when the game pauses and ends. It stands in the world by
// itself, across all scenes, for as long as somebody needs it.
class KestrunSdkHost : public Kiln::Component, public ISdkScheduler {
public:
    // The host, which all of its owners share. Each releases it once; the last one's release ends it.
    static std::shared_ptr<KestrunSdkHost> Acquire();
    static void Release(const std::shared_ptr<KestrunSdkHost>& host);

    // A clock that runs on, whatever happens to the game and the date.
    static double CurrentTimeSeconds();

    // True when the game goes to the background, false when it comes back.
    Kiln::Stream<bool> ApplicationPauseChanged() const { return _pauseChanged; }
    // True when the game's window gets the focus, false when it loses it.
    Kiln::Stream<bool> ApplicationFocusChanged() const { return _focusChanged; }
    Kiln::Stream<bool> ApplicationQuitRequested() const { return _quitRequested; }

    Handle ScheduleDelayed(std::function<void()> callback, Kiln::TimeSpan delay) override;
    Handle ScheduleRepeating(std::function<void()> callback, Kiln::TimeSpan interval,
                             bool runImmediately) override;
    Kiln::Task<> DelayAsync(Kiln::TimeSpan delay, const Kiln::CancelToken& token = {}) override;

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    struct ScheduledAction : Kiln::IEnds {
        // Only marks it: the next frame drops it.
        void End() override { _isCancelled = true; }
        bool Ended() const override { return _isCancelled; }

        std::function<void()> Callback;
        double NextRunAtSeconds = 0;
        double RepeatIntervalSeconds = 0; // 0: runs once

    private:
        std::atomic<bool> _isCancelled = false;
    };
    using Actions = std::vector<std::shared_ptr<ScheduledAction>>;

    Handle Enqueue(std::function<void()> callback, double delay, double repeatInterval);
    Actions TakePending();

    static inline std::shared_ptr<KestrunSdkHost> _instance;
    static inline int _referenceCount = 0;

    Actions _scheduledActions;
    std::mutex _mutex; // for what follows
    Actions _pendingActions;
    bool _isDestroyed = false;

    Kiln::Subject<bool> _pauseChanged;
    Kiln::Subject<bool> _focusChanged;
    Kiln::Subject<bool> _quitRequested;
};

} // namespace Quorvel::Kestrun
