#pragma once

#include "Kiln/http/HttpRequest.h"
#include "Kiln/json/Json.h"
#include "Kiln/tasks/Task.h"

#include <chrono>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Kiln {
class HttpClient;
}

namespace Quorvel::Kestrun {

// A successful answer.
struct APIResponse {
    int ResponseStatus = 0;
    std::string Response;
};

// A value in a path. It stays one segment of it, whatever it holds.
struct PathValue {
    PathValue(std::string text) : text(std::move(text)) {}
    std::string text;
    bool isPrivate = false; // no log shows it
};
// The backend's private id of a player.
struct PrivateId : PathValue {
    explicit PrivateId(std::string id) : PathValue(std::move(id)) { isPrivate = true; }
};

// One call of the backend: PostApiRequest("/friends/friendships/{0}/gifts", {friendTag}). It may be sent
// several times.
class ApiRequest {
public:
    ApiRequest(std::string method, std::string_view endpoint, const std::vector<PathValue>& values);

    // The path, as logs may show it.
    const std::string& ApiEndpoint() const { return _shownEndpoint; }

    // Names of parameters and headers must be new. Headers with blank values are not sent.
    void AddQueryParameter(std::string name, std::string value);
    void AddHeader(std::string name, std::string value);
    // A status that counts as success besides those from 200 to 299.
    void AddSuccessCode(int status) { _extraSuccessCodes.push_back(status); }
    void SetRequestBody(std::vector<Kiln::Json::Member> members);
    void SetApiVersion(int version) { _apiVersion = version; }

    std::string CreateQueryUrl(std::string_view host) const { return Url(host, _endpoint); }

    // Sends it once. Fails with a KestrunApiException for an answer that is no success, or for none, and with
    // a Kiln::TimeoutError.
    Kiln::Task<APIResponse> ExecuteTask(Kiln::HttpClient& http, std::string host, std::string token,
                                        std::chrono::milliseconds timeout) const;

private:
    std::string Url(std::string_view host, std::string_view endpoint) const;
    Kiln::HttpHeaders Headers(const std::string& token) const;
    std::optional<std::string> JsonBody() const;
    bool IsSuccessful(int status) const;

    std::string _method;
    std::string _endpoint;
    std::string _shownEndpoint;
    int _apiVersion = 1;
    Kiln::HttpHeaders _extraHeaders;
    std::vector<int> _extraSuccessCodes;
    std::vector<std::pair<std::string, std::string>> _queryParameters;
    std::optional<Kiln::Json> _body;
};

struct GetApiRequest : ApiRequest {
    explicit GetApiRequest(std::string_view endpoint, const std::vector<PathValue>& values = {})
        : ApiRequest("GET", endpoint, values) {}
};
struct PostApiRequest : ApiRequest {
    explicit PostApiRequest(std::string_view endpoint, const std::vector<PathValue>& values = {})
        : ApiRequest("POST", endpoint, values) {}
};
struct PutApiRequest : ApiRequest {
    explicit PutApiRequest(std::string_view endpoint, const std::vector<PathValue>& values = {})
        : ApiRequest("PUT", endpoint, values) {}
};
struct DeleteApiRequest : ApiRequest {
    explicit DeleteApiRequest(std::string_view endpoint, const std::vector<PathValue>& values = {})
        : ApiRequest("DELETE", endpoint, values) {}
};

} // namespace Quorvel::Kestrun
