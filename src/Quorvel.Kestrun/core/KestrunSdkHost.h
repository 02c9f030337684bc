#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Quorvel.Kestrun/core/ISdkScheduler.h"

#include <atomic>
#include <mutex>
#include <vector>

namespace Quorvel::Kestrun {

// Runs the SDK's callbacks in every frame, and reports when the game pauses or quits. Its object belongs to
// no scene and exists until the last owner releases it.
class KestrunSdkHost : public Kiln::Component, public ISdkScheduler {
public:
    // Returns the host, which all owners share. Each owner releases it once; the last release destroys it.
    static std::shared_ptr<KestrunSdkHost> Acquire();
    static void Release(const std::shared_ptr<KestrunSdkHost>& host);

    // Monotonic: pauses of the game and changes of the date don't affect it.
    static double CurrentTimeSeconds();

    // Sends true when the game goes to the background, and false when it comes back.
    Kiln::Stream<bool> ApplicationPauseChanged() const { return _pauseChanged; }
    // Sends whether the game's window has the focus, when that changes.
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
        // Only marks the action: the next frame removes it.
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
    std::mutex _mutex; // guards the next two members
    Actions _pendingActions;
    bool _isDestroyed = false;

    Kiln::Subject<bool> _pauseChanged;
    Kiln::Subject<bool> _focusChanged;
    Kiln::Subject<bool> _quitRequested;
};

} // namespace Quorvel::Kestrun
