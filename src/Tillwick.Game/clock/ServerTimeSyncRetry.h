#pragma once

#include "Kiln/container/Container.h"
#include "Tillwick.Core/network/IMidSessionTimeSync.h"
#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Game/clock/IServerTimeFetcher.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"

namespace Quorvel::Tillwick {

// After Begin, requests the server's time until the clock has it: every minute, when the game comes back to
// the front and when the connection returns. Continues across scenes.
class ServerTimeSyncRetry : public Kiln::IDisposable {
public:
    static constexpr double RetryInterval = 60; // seconds

    ServerTimeSyncRetry(IServerTimeSync& synced, IMidSessionTimeSync& clock, IServerTimeFetcher& fetcher,
                        IConnectionCheckService& connection)
        : _synced(synced), _clock(clock), _fetcher(fetcher), _connection(connection) {}

    void Begin();
    // Ends the requests for good.
    void Stop();
    void Dispose() override { Stop(); }
    bool IsRetrying() const { return hasBegun && !isStopped; }

private:
    void RequestServerTime();
    void OnServerTimeResult(const ServerTimeResult& result);

    IServerTimeSync& _synced;
    IMidSessionTimeSync& _clock;
    IServerTimeFetcher& _fetcher;
    IConnectionCheckService& _connection;

    bool hasBegun = false;
    bool isStopped = false;
    bool isRequestInFlight = false;
    Kiln::Subscriptions disposables;
    Kiln::Subscription pendingRequest;
};

} // namespace Quorvel::Tillwick
