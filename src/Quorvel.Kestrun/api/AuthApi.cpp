#include "Quorvel.Kestrun/api/AuthApi.h"

#include "Kiln/base/Text.h"
#include "Quorvel.Kestrun/rest/ApiOutcome.h"
#include "Quorvel.Kestrun/rest/ApiService.h"

namespace Quorvel::Kestrun {

namespace {

using Members = std::vector<Kiln::Json::Member>;

void AddInstallation(Members& body, std::string kilnInstallationId) {
    if (!Kiln::Trim(kilnInstallationId).empty())
        body.push_back({"kilnInstallationID", std::move(kilnInstallationId)});
}

} // namespace

Kiln::Task<RegisterResponse> AuthApi::Register(std::string pId, std::string game, std::string environment,
                                               std::string deviceName, std::string deviceId,
                                               std::string kilnInstallationId) {
    Members body = {{"game", std::move(game)},
                    {"environment", std::move(environment)},
                    {"deviceName", std::move(deviceName)},
                    {"deviceID", std::move(deviceId)}};
    AddInstallation(body, std::move(kilnInstallationId));
    PostApiRequest request("/auth/register/{0}", {PrivateId(std::move(pId))});
    request.SetRequestBody(std::move(body));
    return ReadOutcome<RegisterResponse>(_apiService.ExecuteRequest(request, "", ThreeAttempts),
                                         "Exception caught at register: ");
}

Kiln::Task<LoginResponse> AuthApi::Login(std::string pId, std::string environment, std::string deviceId,
                                         const PlayerAttributes& metadata, std::string kilnInstallationId) {
    Members body = {{"environment", std::move(environment)}, {"deviceID", std::move(deviceId)}};
    AddInstallation(body, std::move(kilnInstallationId));
    body.push_back({"segments", ToJson(metadata)});
    PostApiRequest request("/auth/login/{0}", {PrivateId(std::move(pId))});
    request.SetRequestBody(std::move(body));
    return ReadOutcome<LoginResponse>(_apiService.ExecuteRequest(request, "", ThreeAttempts),
                                      "Exception caught at login: ");
}

Kiln::Task<LoginCorvanePlayResponse> AuthApi::LoginCorvanePlay(std::string corvanePlayAuthToken,
                                                               std::string environment, std::string deviceId,
                                                               const PlayerAttributes& metadata) {
    PostApiRequest request("/auth/corvaneplay/login");
    request.AddHeader("Authorization", std::move(corvanePlayAuthToken));
    request.SetRequestBody({{"environment", std::move(environment)},
                            {"deviceID", std::move(deviceId)},
                            {"segments", ToJson(metadata)}});
    return ReadOutcome<LoginCorvanePlayResponse>(_apiService.ExecuteRequest(request, "", ThreeAttempts),
                                                 "Exception caught at login with Corvane Play auth token: ");
}

} // namespace Quorvel::Kestrun
