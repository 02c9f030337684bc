/*
 * Runs the player's login through the SDK: AuthenticateAsync calls Register if there is no
 * account, and then Login. Both answer false for a refused request, and exceptions are caught in
 * AuthenticateAsync, so its caller sees a plain yes or no. Failed attempts go to
 * NetworkErrorSignal, from which the connection check learns of them.
 */
#include "Tillwick.Game/cloud/login/KestrunService.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Quorvel.Kestrun/KestrunSDK.h"
#include "Quorvel.Kestrun/api/AuthRecords.h"
#include "Quorvel.Kestrun/rest/HttpStatus.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/cloud/login/NetworkErrorSignal.h"

namespace Quorvel::Tillwick {

using Kestrun::KestrunState;

std::string KestrunService::PlayerId() const { return _sdk.GetPlayerID(); }

std::string KestrunService::PublicPlayerId() const { return _sdk.GetPublicID(); }

Kiln::Task<bool> KestrunService::AuthenticateAsync() {
    // Without a network no call is made, so none is reported as failed.
    if (!Kiln::ApplicationFacts::Current().isNetworkReachable()) co_return false;
    bool isLoggedIn = false;
    try {
        // The order of the operators matters: an existing account skips Register, and a failed
        // registration skips Login.
        isLoggedIn = (_sdk.HasKestrunAccount() || co_await Register()) && co_await Login();
    } catch (const std::exception& error) {
        Debug::LogError(std::string("[Kestrun] The login has failed: ") + error.what());
    }
    // Placed after the try block, this reports a refused login and a thrown error alike, once for
    // each attempt.
    if (!isLoggedIn) _errors.RaiseFailure();
    co_return isLoggedIn;
}

std::string KestrunService::Environment() const { return _sdk.GetEnvironment(); }

Kiln::Task<std::vector<std::string>> KestrunService::GetEnvironmentsAsync() {
    return _sdk.GetKestrunEnvironments();
}

Kiln::Task<bool> KestrunService::Register() {
    // The save may still have the id of a deleted account, which must not be registered again.
    const auto& id = _baseData.playerId;
    const auto account = co_await _sdk.Register(_sdk.IsDeletedAccount(id) ? "" : id, "");
    // Once true, the flag stays true for the whole run, even if a later registration fails.
    // AppBootState uses it to recognise a first launch.
    _registeredThisSession = _registeredThisSession || account.State == KestrunState::Ok;
    if (account.State != KestrunState::Ok)
        Debug::LogWarning("[Kestrun] Registration failed — continuing offline");
    co_return account.State == KestrunState::Ok;
}

Kiln::Task<bool> KestrunService::Login() {
    const auto login = co_await _sdk.Login("");
    // The SDK's own state isn't enough: the response must also have the HTTP status OK.
    const bool isLoggedIn =
        login.State == KestrunState::Ok && login.Result.ResponseStatus == Kestrun::HttpStatus::OK;
    if (!isLoggedIn) Debug::LogWarning("[Kestrun] Login failed — continuing offline");
    co_return isLoggedIn;
}

void KestrunService::Dispose() { _sdk.Dispose(); }

} // namespace Quorvel::Tillwick
