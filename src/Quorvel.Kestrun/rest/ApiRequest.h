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

// A successful response.
struct APIResponse {
    int ResponseStatus = 0;
    std::string Response;
};

// A value in a path. It is escaped, so it always stays one segment.
struct PathValue {
    PathValue(std::string text) : text(std::move(text)) {}
    std::string text;
    bool isPrivate = false; // hidden in logs
};
// The backend's private id of a player.
struct PrivateId : PathValue {
    explicit PrivateId(std::string id) : PathValue(std::move(id)) { isPrivate = true; }
};

// A request to the backend, such as PostApiRequest("/friends/friendships/{0}/gifts", {friendTag}). It may be
// sent several times.
class ApiRequest {
public:
    ApiRequest(std::string method, std::string_view endpoint, const std::vector<PathValue>& values);

    // The path for logs, without private ids.
    const std::string& ApiEndpoint() const { return _shownEndpoint; }

    // Each parameter or header can be added only once. Headers with blank values aren't sent.
    void AddQueryParameter(std::string name, std::string value);
    void AddHeader(std::string name, std::string value);
    // A status that counts as success besides those from 200 to 299.
    void AddSuccessCode(int status) { _extraSuccessCodes.push_back(status); }
    void SetRequestBody(std::vector<Kiln::Json::Member> members);
    void SetApiVersion(int version) { _apiVersion = version; }

    std::string CreateQueryUrl(std::string_view host) const { return Url(host, _endpoint); }

    // Sends the request once. Fails with a Kiln::TimeoutError, or with a KestrunApiException if the response
    // is an error or missing.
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
