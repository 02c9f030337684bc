#include "Tillwick.Game/boot/CloudBootSteps.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/engine/Engine.h"

#include <algorithm>

namespace Quorvel::Tillwick {

Kiln::Stream<LoadingStatus> CloudBootSteps::CloudAuthorization() {
    _login.RetryNow();
    return WaitWhile<LoginState>(_login.CurrentState(), LoginState::Authenticating);
}

Kiln::Stream<LoadingStatus> CloudBootSteps::CloudSaves() {
    if (!Consts::CloudSaveLoadEnabled) return Kiln::Just(LoadingStatus::Ready);
    if (_login.CurrentState().Value() != LoginState::Authenticated || _secondsLeft <= 0) {
        const bool isOnline = Kiln::ApplicationFacts::Current().isNetworkReachable();
        const auto spent = static_cast<std::int64_t>(1000 * (Consts::PreloaderBudgetSec - _secondsLeft));
        _analytics.ReportRestoreCheck(isOnline ? CloudRestoreResult::Timeout : CloudRestoreResult::Offline,
                                      _boot.IsFirstLaunch(), spent, false);
        return Kiln::Just(LoadingStatus::Ready);
    }
    _sync.Request(SyncRequest::ForBoot(_boot));
    return WaitWhile<SyncState>(_sync.CurrentState(), SyncState::Syncing);
}

template <class State>
Kiln::Stream<LoadingStatus> CloudBootSteps::WaitWhile(const Kiln::Stream<State>& state, State busy) {
    const auto done = state.Filter([busy](State now) { return now != busy; }).Map([](State) { return true; });
    const auto timeIsUp =
        Kiln::Timer(_secondsLeft, Kiln::MainThreadUnscaled()).Map([](std::int64_t) { return true; });
    const double start = Kiln::Engine::Current().clock.MonotonicSeconds();
    return Kiln::Merge<bool>(done, timeIsUp).First().Map([this, start](bool) {
        _secondsLeft -= Kiln::Engine::Current().clock.MonotonicSeconds() - start;
        return LoadingStatus::Ready;
    });
}

} // namespace Quorvel::Tillwick
