#include "Tillwick.Game/cloud/login/KestrunConnectionCheckService.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/engine/Engine.h"

namespace Quorvel::Tillwick {

void KestrunConnectionCheckService::Initialize() {
    _checks = Kiln::Interval(1, Kiln::MainThreadUnscaled()).StartWith(0).Subscribe([this](std::int64_t) {
        Evaluate();
    });
}

void KestrunConnectionCheckService::RaiseFailure() {
    _lastFailure = Kiln::Engine::Current().clock.MonotonicSeconds();
    Evaluate();
}

void KestrunConnectionCheckService::Evaluate() {
    const double sinceFailure = Kiln::Engine::Current().clock.MonotonicSeconds() - _lastFailure;
    _isConnected.Set(Kiln::ApplicationFacts::Current().isNetworkReachable() && sinceFailure >= FailureWindow);
}

} // namespace Quorvel::Tillwick
