/*
 * Runs the login and then the request for the saved farm within one shared time budget.
 * CloudAuthorization has to come first: it sets the start time from which the latency is measured,
 * and its wait lowers the budget that CloudSaves has left. Each step ends in Ready, even if the
 * cloud doesn't respond.
 */
#include "Tillwick.Game/boot/CloudBootSteps.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/engine/Engine.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static double Now() { return Kiln::Engine::Current().clock.MonotonicSeconds(); }

Kiln::Stream<LoadingStatus> CloudBootSteps::CloudAuthorization() {
    _startTime = Now();
    _login.RetryNow();
    return WaitWhile<LoginState>(_login.CurrentState(), LoginState::Authenticating).Map([](bool) {
        return LoadingStatus::Ready;
    });
}

Kiln::Stream<LoadingStatus> CloudBootSteps::CloudSaves() {
    if (!Consts::CloudSaveLoadEnabled) return Kiln::Just(LoadingStatus::Ready);
    // Without a login or time left no sync is requested, so the check is reported here. The budget
    // can fall slightly below zero, as the timer may fire a little late.
    if (!_login.IsLoggedIn() || _remainingBudget <= 0) {
        ReportLaunchRestoreCheck();
        return Kiln::Just(LoadingStatus::Ready);
    }
    _sync.Request(SyncRequest::ForBoot(_boot));
    return WaitWhile<SyncState>(_sync.CurrentState(), SyncState::Syncing).Map([this](bool isInTime) {
        if (!isInTime) ReportLaunchRestoreCheck(); // otherwise the sync has reported its result
        return LoadingStatus::Ready;
    });
}

template <class State>
Kiln::Stream<bool> CloudBootSteps::WaitWhile(const Kiln::Stream<State>& state, State busy) {
    const auto done = state.Filter([busy](State now) { return now != busy; }).Map([](State) { return true; });
    const auto timeIsUp =
        Kiln::Timer(_remainingBudget, Kiln::MainThreadUnscaled()).Map([](std::int64_t) { return false; });
    // Takes the time waited off the budget: with 5 seconds left, a wait of 2 leaves 3 for the next
    // one. The start is noted when WaitWhile is called, not when the first value arrives.
    return Kiln::Merge<bool>(done, timeIsUp).First().Do([this, start = Now()](bool) {
        _remainingBudget -= Now() - start;
    });
}

// The latency counts from the start of the login, in milliseconds, so 1.5 seconds are reported as
// 1500. While the network is reachable the result is Timeout, also when the player just isn't
// logged in.
void CloudBootSteps::ReportLaunchRestoreCheck() {
    const bool isOnline = Kiln::ApplicationFacts::Current().isNetworkReachable();
    _analytics.ReportRestoreCheck(isOnline ? CloudRestoreResult::Timeout : CloudRestoreResult::Offline,
                                  _boot.IsFirstLaunch(),
                                  static_cast<std::int64_t>(1000 * (Now() - _startTime)), false);
}

} // namespace Quorvel::Tillwick
