/*
 * Keeps asking for the server's time until the clock accepts an answer. Begin merges three
 * triggers into one stream, each of which leads to RequestServerTime, and OnServerTimeResult hands
 * a success to the clock and then stops everything.
 */
#include "Tillwick.Game/clock/ServerTimeSyncRetry.h"

#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/save/sessions/ApplicationResumeSignal.h"

namespace Quorvel::Tillwick {

void ServerTimeSyncRetry::Begin() {
    if (hasBegun) return;
    hasBegun = true;
    const auto isSynced = _synced.IsServerTimeSyncedThisSession();
    if (isSynced.Value()) return Stop();
    // The time may also be synced by someone else, which ends the retries as well.
    isSynced.First(RXExt::IsTrue).Subscribe([this](bool) { Stop(); }).AddTo(disposables);

    // Mapped to bool so that it can be merged with the other two streams.
    const auto everyMinute =
        Kiln::Interval(RetryInterval, Kiln::MainThreadUnscaled()).Map([](std::int64_t) { return true; });
    Kiln::Merge(ApplicationResumeSignal::WhenApplicationResumed(), _connection.WhenConnected(), everyMinute)
        .Subscribe([this](bool) { RequestServerTime(); })
        .AddTo(disposables);
}

void ServerTimeSyncRetry::Stop() {
    // Set first, so that a late trigger or result finds the retry already stopped.
    isStopped = true;
    disposables.End();
    pendingRequest.End();
}

void ServerTimeSyncRetry::RequestServerTime() {
    // One request at a time: triggers that come while one is running are dropped, not queued.
    if (isStopped || isRequestInFlight) return;
    isRequestInFlight = true;
    pendingRequest = _fetcher.Fetch().First().Subscribe(
        [this](const ServerTimeResult& result) { OnServerTimeResult(result); },
        [this](const std::exception_ptr& error) {
            isRequestInFlight = false;
            Debug::LogWarning("[Time] Mid-session server time request errored: " + Kiln::ErrorMessage(error));
        },
        [this] { isRequestInFlight = false; });
}

void ServerTimeSyncRetry::OnServerTimeResult(const ServerTimeResult& result) {
    // A failure needs no handling here, because the next trigger asks again.
    if (isStopped || result.Kind != ServerTimeResultKind::Success) return;
    // Stops after a deferred correction too, because it is saved for the next start.
    if (_clock.TrySyncMidSession(result.ServerTicks) != MidSessionSyncOutcome::Failed) Stop();
}

} // namespace Quorvel::Tillwick
