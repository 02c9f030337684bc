/*
 * Logs in with external accounts and finds out whether such an account belongs to the current
 * player. Each login method starts its API call and leaves the waiting, logging and comparing to
 * Finish, then adds the ids that the caller passed in. A login that fails gives an empty result
 * instead of an exception. The logout methods only pass on the API's task.
 */
#include "Quorvel.Kestrun/services/ExternalLoginService.h"

#include "Kiln/base/Log.h"
#include "Quorvel.Kestrun/api/ExternalLoginApi.h"
#include "Quorvel.Kestrun/core/ISessionManager.h"
#include "Quorvel.Kestrun/core/LoggerService.h"
#include "Quorvel.Kestrun/rest/HttpStatus.h"

namespace Quorvel::Kestrun {

// Has the same signature as LoggerService::Log, so Finish can take either one.
static void LogToEngine(std::string text) { Kiln::WriteLog(Kiln::LogLevel::Information, text); }

Kiln::Task<LoginAppleResult> ExternalLoginService::LoginApple(std::string appleId, std::string appleToken) {
    // Without both values nothing is sent, and the caller gets an empty result.
    if (appleId.empty() || appleToken.empty()) {
        Kiln::WriteLog(Kiln::LogLevel::Error, "[Kestrun] Apple ID or token is empty!");
        co_return {};
    }
    const auto result = co_await Finish(_api.LoginApple(appleId, appleToken), "Apple",
                                        "[Kestrun] Login with Apple account, response code: ", LogToEngine);
    if (result.Result == ExternalLoginResult::Status::Error) co_return {};
    co_return {result, appleId, appleToken};
}

Kiln::Task<LoginFacebookResult> ExternalLoginService::LoginFacebook(std::string facebookId,
                                                                    std::string facebookAccessToken,
                                                                    bool useLimitedLogin) {
    if (facebookId.empty() || facebookAccessToken.empty()) {
        Kiln::WriteLog(Kiln::LogLevel::Error, "[Kestrun] Facebook login methods missing!");
        co_return {};
    }
    const auto result =
        co_await Finish(_api.LoginFacebook(facebookId, facebookAccessToken, useLimitedLogin), "Facebook",
                        "Login with Facebook account, response code: ", LoggerService::Log);
    // A login that leads to a different account isn't an error, so it keeps its details and the
    // Facebook id.
    if (result.Result == ExternalLoginResult::Status::Error) co_return {};
    co_return {result, facebookId};
}

// The user id isn't sent. It only goes into the result, so that the caller knows which account was
// used.
Kiln::Task<LoginCorvaneOAuthResult> ExternalLoginService::LoginCorvaneOAuth(std::int64_t userId,
                                                                            std::string token) {
    const auto result = co_await Finish(_api.LoginCorvaneOAuth(token), "Corvane OAuth",
                                        "[Kestrun] Corvane OAuth Login response code: ", LogToEngine);
    if (result.Result == ExternalLoginResult::Status::Error) co_return {};
    co_return {result, userId};
}

Kiln::Task<ExternalLoginResult> ExternalLoginService::Finish(Kiln::Task<SocialLoginResponse> login,
                                                             std::string account, std::string statusText,
                                                             void (*log)(std::string)) const {
    // Waits for the end without taking the result, so a failure can be logged below rather than
    // thrown.
    co_await login.Completion();
    if (login.HasFailed()) {
        LoggerService::LogError("Exception during " + account +
                                " login: " + Kiln::ErrorMessage(login.Error()));
        co_return {};
    }
    const SocialLoginResponse& answer = login.Get();
    log(statusText + HttpStatus::Name(answer.ResponseStatus));
    // Only 200 counts, so even another success status such as 204 gives an empty result.
    if (answer.ResponseStatus != HttpStatus::OK) co_return {};
    using Status = ExternalLoginResult::Status;
    // The session's player id is read after the wait, so the comparison uses the player of that
    // moment. If the session has player "a" and the answer names "b", the status is
    // DifferentAccount, and the result carries "b" with the data for choosing an account.
    co_return {answer.PlayerId == _sessionManager.PlayerId() ? Status::Ok : Status::DifferentAccount,
               answer.PlayerId, answer.AccountSelectionPlayerData};
}

// Nothing is caught or logged here, so unlike with the logins, the caller must handle a failed
// task and check the status.
Kiln::Task<SocialResponse> ExternalLoginService::LogoutApple(std::string appleId) {
    return _api.LogoutApple(std::move(appleId));
}

Kiln::Task<SocialResponse> ExternalLoginService::LogoutFacebook(std::string facebookId) {
    return _api.LogoutFacebook(std::move(facebookId));
}

Kiln::Task<SocialResponse> ExternalLoginService::LogoutCorvaneOAuth(std::int64_t corvaneId) {
    return _api.LogoutCorvaneOAuth(corvaneId);
}

} // namespace Quorvel::Kestrun
