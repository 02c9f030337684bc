/*
 * Combines the device's network, the websocket's state and recent failed calls into one connected
 * flag. Evaluate runs after each reported failure and once a second, because a time window that
 * runs out raises no event of its own.
 */
#include "Tillwick.Game/cloud/login/KestrunConnectionCheckService.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/engine/Engine.h"
#include "Quorvel.Kestrun/KestrunSDK.h"
#include "Quorvel.Kestrun/websocket/WebsocketService.h"

namespace Quorvel::Tillwick {

using Kestrun::WebsocketState;

static double Now() { return Kiln::Engine::Current().clock.MonotonicSeconds(); }

// Returns nothing if the game has no websocket.
static std::optional<WebsocketState> GetWebsocketState() {
    const auto sdk = Kestrun::KestrunSDK::Current();
    return sdk && sdk->Websocket ? std::optional(sdk->Websocket->State()) : std::nullopt;
}

void KestrunConnectionCheckService::Initialize() {
    _subscriptions.Add(_errors.Failed().Subscribe([this](bool) {
        _lastFailure = Now();
        Evaluate();
    }));
    _subscriptions.Add(
        Kiln::Interval(1, Kiln::MainThreadUnscaled()).StartWith(0).Subscribe([this](std::int64_t) {
            Evaluate();
        }));
}

void KestrunConnectionCheckService::Evaluate() {
    const bool isReachable = Kiln::ApplicationFacts::Current().isNetworkReachable();
    const auto websocket = GetWebsocketState();
    const bool isOpen = websocket == WebsocketState::Open;
    // The count of silent seconds starts anew after an open websocket, a lost network or a missing
    // websocket. Otherwise the first moment is kept, so that repeated checks don't push the limit
    // away.
    if (!isReachable || !websocket || isOpen)
        _silentSince.reset();
    else if (!_silentSince)
        _silentSince = Now();
    // Closed since second 100, the websocket counts as silent only after second 140.
    const bool isSilent = _silentSince && Now() - *_silentSince > SilenceLimit;
    // A failure at second 100 counts until just before 130. The initial minus infinity makes the
    // difference infinite, so no failure counts at first.
    const bool hasFailed = Now() - _lastFailure < FailureWindow;
    _isConnected.Set(isReachable && (isOpen || (!isSilent && !hasFailed)));
}

} // namespace Quorvel::Tillwick
