/*
 * Compares the backend's id with the last one passed on after each authenticated login, and calls
 * the sinks only if it differs. The account's id at Initialize counts as already passed on.
 */
#include "Tillwick.Game/save/identity/PlayerIdentityReconciler.h"

#include "Tillwick.Core/log/Debug.h"

namespace Quorvel::Tillwick {

void PlayerIdentityReconciler::Initialize() {
    _stampedId = _accountManager.PrivatePlayerId();
    _logins = _loginManager.CurrentState()
                  .Filter([](LoginState state) { return state == LoginState::Authenticated; })
                  .Subscribe([this](LoginState) { ReStampIfKestrunIdChanged(); });
}

void PlayerIdentityReconciler::ReStampIfKestrunIdChanged() {
    const std::string id = _cloudAuth ? _cloudAuth->PlayerId() : "";
    if (id.empty() || id == _stampedId) return;
    _stampedId = id;
    for (auto* sink : _sinks) {
        // Each sink has its own try block, so one that throws doesn't keep the id from the others.
        try {
            sink->SetPlayerId(id);
        } catch (const std::exception& error) {
            Debug::LogException(error);
        }
    }
}

} // namespace Quorvel::Tillwick
