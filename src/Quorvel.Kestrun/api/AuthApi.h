#pragma once

#include "Kiln/tasks/Task.h"
#include "Quorvel.Kestrun/PlayerAttribute.h"
#include "Quorvel.Kestrun/api/AuthRecords.h"

#include <string>

namespace Quorvel::Kestrun {

class ApiService;

// Creates accounts and opens sessions, so it needs no session.
class AuthApi {
public:
    explicit AuthApi(ApiService& apiService) : _apiService(apiService) {}

    // The new account takes over the player with this id, if any. A blank installation id isn't sent.
    Kiln::Task<RegisterResponse> Register(std::string pId, std::string game, std::string environment,
                                          std::string deviceName, std::string deviceId,
                                          std::string kilnInstallationId);
    Kiln::Task<LoginResponse> Login(std::string pId, std::string environment, std::string deviceId,
                                    const PlayerAttributes& metadata, std::string kilnInstallationId);
    Kiln::Task<LoginCorvanePlayResponse> LoginCorvanePlay(std::string corvanePlayAuthToken,
                                                          std::string environment, std::string deviceId,
                                                          const PlayerAttributes& metadata);

private:
    ApiService& _apiService;
};

} // namespace Quorvel::Kestrun
