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

// What a login with an outside account came to.
struct ExternalLoginResult {
    enum class Status {
        Ok,
        DifferentAccount, // it belongs to another player than the one who is logged in
        Error
    };

    Status Result = Status::Error;
    std::string LinkedKestrunId;                       // the player whom the account belongs to
    std::map<std::string, std::string> LinkedBaseData; // what to tell of that player before a choice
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

// Logs the player in with accounts of other companies. Logins never fail: every trouble is the result Error.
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
