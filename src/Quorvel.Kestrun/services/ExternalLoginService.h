#pragma once

#include "Kiln/tasks/Task.h"

#include <cstdint>
#include <map>
#include <string>

namespace Quorvel::Kestrun {

class ExternalLoginApi;
class ISessionManager;
struct SocialLoginResponse;
struct SocialResponse;

// The result of a login with an outside account.
struct ExternalLoginResult {
    enum class Status {
        Ok,
        DifferentAccount, // the account belongs to another player than the logged-in one
        Error
    };

    Status Result = Status::Error;
    std::string LinkedKestrunId; // the player to whom the account belongs
    // Details of the account's player, for the choice between that player and the logged-in one.
    std::map<std::string, std::string> LinkedBaseData;
};

struct LoginAppleResult : ExternalLoginResult {
    std::string AppleId;
    std::string AppleToken;
};

struct LoginFacebookResult : ExternalLoginResult {
    std::string FacebookId;
};

struct LoginCorvaneOAuthResult : ExternalLoginResult {
    std::int64_t CorvaneUserId = 0;
};

// Logs the player in with accounts of other companies. Logins never fail: any error gives the result Error.
class ExternalLoginService {
public:
    ExternalLoginService(const ISessionManager& sessionManager, ExternalLoginApi& api)
        : _sessionManager(sessionManager), _api(api) {}

    Kiln::Task<LoginAppleResult> LoginApple(std::string appleId, std::string appleToken);
    Kiln::Task<SocialResponse> LogoutApple(std::string appleId);
    Kiln::Task<LoginFacebookResult> LoginFacebook(std::string facebookId, std::string facebookAccessToken,
                                                  bool useLimitedLogin);
    Kiln::Task<SocialResponse> LogoutFacebook(std::string facebookId);
    Kiln::Task<LoginCorvaneOAuthResult> LoginCorvaneOAuth(std::int64_t userId, std::string token);
    Kiln::Task<SocialResponse> LogoutCorvaneOAuth(std::int64_t corvaneId);

private:
    Kiln::Task<ExternalLoginResult> Finish(Kiln::Task<SocialLoginResponse> login, std::string account,
                                           std::string statusText, void (*log)(std::string)) const;

    const ISessionManager& _sessionManager;
    ExternalLoginApi& _api;
};

} // namespace Quorvel::Kestrun
