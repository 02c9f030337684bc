/*
 * Retries the login and requests a sync on each reconnection that comes at least 60 seconds after
 * the last accepted one.
 */
#include "Tillwick.Game/cloud/sync/CloudReconciler.h"

#include "Kiln/engine/Engine.h"

namespace Quorvel::Tillwick {

void CloudReconciler::Initialize() {
    _reconnections = _connection.WhenReconnected().Subscribe([this](bool) { Reconcile(); });
}

void CloudReconciler::Reconcile() {
    const double now = Kiln::Engine::Current().clock.MonotonicSeconds();
    // Skipped reconnections don't move _lastAttempt: of those at 0, 40 and 65 seconds, the first
    // and third go through.
    if (_lastAttempt && now - *_lastAttempt < 60) return;
    _lastAttempt = now;
    _login.RetryNow();
    _sync.Request(SyncRequest::ForBoot(_boot));
}

} // namespace Quorvel::Tillwick
