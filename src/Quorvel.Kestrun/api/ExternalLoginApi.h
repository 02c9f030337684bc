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

// The player to whom an outside account belongs.
struct SocialLoginResponse {
    int ResponseStatus = 0;
    std::string PlayerId; // the private id
    // Details of the account's player, for the choice between that player and the logged-in one.
    std::map<std::string, std::string> AccountSelectionPlayerData;

    static const Kiln::JsonTable<SocialLoginResponse>& JsonFields();
};

struct SocialResponse {
    int ResponseStatus = 0;
};

// Links outside accounts, such as Apple's, to the logged-in player, and unlinks them.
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
    // Returns only the HTTP status.
    Kiln::Task<int> LinkPlayFab(std::string playFabId);

private:
    SessionAwareApiService& _apiService;
};

} // namespace Quorvel::Kestrun
