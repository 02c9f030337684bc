#pragma once

#include "Kiln/tasks/Task.h"
#include "Quorvel.Kestrun/PlayerAttribute.h"
#include "Quorvel.Kestrun/api/AuthRecords.h"

#include <string>

namespace Quorvel::Kestrun {

class ApiService;

// Opens accounts and sessions, so it needs neither.
class AuthApi {
public:
    explicit AuthApi(ApiService& apiService) : _apiService(apiService) {}

    // The id may be that of a player whom the new account takes over. A blank installation id is not sent.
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
