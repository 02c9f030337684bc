#pragma once

#include "Kiln/tasks/Task.h"

#include <cstdint>
#include <map>
#include <string>

namespace Kiln {
template <class T> class JsonTable;
}

namespace Quorvel::Kestrun {

class SessionAwareApiService;

// Whose player an outside account belongs to.
struct SocialLoginResponse {
    int ResponseStatus = 0;
    std::string PlayerId;                                          // the private id
    std::map<std::string, std::string> AccountSelectionPlayerData; // for a choice between two players

    static const Kiln::JsonTable<SocialLoginResponse>& JsonFields();
};

struct SocialResponse {
    int ResponseStatus = 0;
};

// Ties outside accounts to the player who is logged in, and parts them again.
class ExternalLoginApi {
public:
    explicit ExternalLoginApi(SessionAwareApiService& apiService) : _apiService(apiService) {}

    Kiln::Task<SocialLoginResponse> LoginApple(std::string appleId, std::string appleToken);
    Kiln::Task<SocialResponse> LogoutApple(std::string appleId);
    Kiln::Task<SocialLoginResponse> LoginFacebook(std::string facebookId, std::string facebookToken,
                                                  bool useLimitedLogin);
    Kiln::Task<SocialResponse> LogoutFacebook(std::string facebookId);
    Kiln::Task<SocialLoginResponse> LoginCorvaneOAuth(std::string corvaneToken);
    Kiln::Task<SocialResponse> LogoutCorvaneOAuth(std::int64_t corvaneId);
    // Answers the status alone.
    Kiln::Task<int> LinkPlayFab(std::string playFabId);

private:
    SessionAwareApiService& _apiService;
};

} // namespace Quorvel::Kestrun
