/*
 * Sends logins and logouts for outside accounts to the backend and turns the answers into response
 * records. Apple and Facebook logins hand the service a factory that builds the request once it
 * gets a player id, while the other calls hand it a finished request. ReadOutcome then takes the
 * service's task, a message prefix and, where the default doesn't fit, functions that read an
 * answer or an error.
 */
#include "Quorvel.Kestrun/api/ExternalLoginApi.h"

#include "Quorvel.Kestrun/rest/ApiOutcome.h"
#include "Quorvel.Kestrun/rest/SessionAwareApiService.h"

namespace Quorvel::Kestrun {

namespace {

using Members = std::vector<Kiln::Json::Member>;

// Version 2 of a login may respond with a redirect, which counts as success here.
SessionAwareApiService::RequestFactory LoginRequest(std::string_view endpoint, const Members& body) {
    // The lambda outlives this call, so it captures by copy. That copies the members in body, but
    // of endpoint only the view and not its characters, so callers must pass text that lasts, such
    // as a string literal.
    return [=](const std::string& playerId) {
        PostApiRequest request(endpoint, {PrivateId(playerId)});
        request.SetApiVersion(2);
        request.AddSuccessCode(HttpStatus::MovedPermanently);
        request.SetRequestBody(body);
        return request;
    };
}

// For calls whose path holds no player id. Neither version 2 nor the redirect code is set here.
ApiRequest PostRequest(std::string_view endpoint, const Members& body) {
    PostApiRequest request(endpoint);
    request.SetRequestBody(body);
    return request;
}

} // namespace

const Kiln::JsonTable<SocialLoginResponse>& SocialLoginResponse::JsonFields() {
    // ResponseStatus isn't in the table, so it can't come from the body.
    static const auto table =
        Kiln::JsonTable<SocialLoginResponse>()
            .Field("playerId", &SocialLoginResponse::PlayerId)
            .Field("accountSelectionPlayerData", &SocialLoginResponse::AccountSelectionPlayerData);
    return table;
}

Kiln::Task<SocialLoginResponse> ExternalLoginApi::LoginApple(std::string appleId, std::string appleToken) {
    const auto request =
        LoginRequest("/auth/social/login/apple/{0}",
                     {{"accountID", std::move(appleId)}, {"accountToken", std::move(appleToken)}});
    return ReadOutcome<SocialLoginResponse>(_apiService.ExecuteRequest(request, ThreeAttempts),
                                            "Exception caught at login with Apple: ");
}

Kiln::Task<SocialResponse> ExternalLoginApi::LogoutApple(std::string appleId) {
    const auto request = PostRequest("/auth/social/logout/apple/", {{"accountID", std::move(appleId)}});
    // SocialResponse has a status and no JSON table, hence StatusOnly as the reader.
    return ReadOutcome<SocialResponse>(_apiService.ExecuteRequest(request, ThreeAttempts), "", StatusOnly);
}

Kiln::Task<SocialLoginResponse>
ExternalLoginApi::LoginFacebook(std::string facebookId, std::string facebookToken, bool useLimitedLogin) {
    const auto request =
        LoginRequest("/auth/social/login/facebook/{0}", {{"accountID", std::move(facebookId)},
                                                         {"accountToken", std::move(facebookToken)},
                                                         {"limitedLogin", useLimitedLogin}});
    return ReadOutcome<SocialLoginResponse>(_apiService.ExecuteRequest(request, ThreeAttempts),
                                            "Exception caught at login with Facebook: ");
}

Kiln::Task<SocialResponse> ExternalLoginApi::LogoutFacebook(std::string facebookId) {
    const auto request = PostRequest("/auth/social/logout/facebook/", {{"accountID", std::move(facebookId)}});
    return ReadOutcome<SocialResponse>(_apiService.ExecuteRequest(request, ThreeAttempts),
                                       "Exception caught at LogoutFacebook: ", StatusOnly);
}

// Sends a token without an account id, and takes its own limits in place of ThreeAttempts.
Kiln::Task<SocialLoginResponse> ExternalLoginApi::LoginCorvaneOAuth(std::string corvaneToken) {
    const auto request = PostRequest("/auth/social/login/corvane/", {{"authToken", std::move(corvaneToken)}});
    return ReadOutcome<SocialLoginResponse>(
        _apiService.ExecuteRequest(request, {2, 2, std::chrono::seconds(5)}),
        "Exception caught at LoginCorvaneOAuth: ");
}

Kiln::Task<SocialResponse> ExternalLoginApi::LogoutCorvaneOAuth(std::int64_t corvaneId) {
    const auto request = PostRequest("/auth/social/logout/corvane/", {{"accountID", corvaneId}});
    return ReadOutcome<SocialResponse>(_apiService.ExecuteRequest(request, ThreeAttempts),
                                       "Exception caught at LogoutCorvane: ", StatusOnly);
}

// The result is a bare status, so both outcomes need a lambda. A 200 answer yields 200, and a
// KestrunApiException with status 409 yields 409 as a value, so callers must check the number.
Kiln::Task<int> ExternalLoginApi::LinkPlayFab(std::string playFabId) {
    const PostApiRequest request("/auth/external/playfab/{0}", {playFabId});
    return ReadOutcome<int>(
        _apiService.ExecuteRequest(request, ThreeAttempts),
        "Exception caught at link PlayFab: ", [](const APIResponse& answer) { return answer.ResponseStatus; },
        [](const KestrunApiException& error) { return error.StatusCode; });
}

} // namespace Quorvel::Kestrun
