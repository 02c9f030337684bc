/*
 * Builds a REST request, sends it once and judges the answer. The constructor fills the path
 * twice, for the network and for logs, and the Add and Set methods collect the other parts.
 * ExecuteTask puts the URL, headers and body together from these fields on each call and changes
 * none of them, so the same request can be sent again.
 */
#include "Quorvel.Kestrun/rest/ApiRequest.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Format.h"
#include "Kiln/base/Text.h"
#include "Kiln/http/HttpClient.h"
#include "Kiln/http/Url.h"
#include "Quorvel.Kestrun/core/LoggerService.h"
#include "Quorvel.Kestrun/rest/KestrunApiException.h"

#include <algorithm>

namespace Quorvel::Kestrun {

namespace {

std::string Segment(const PathValue& value) {
    // These would change the path even if they were escaped.
    if (value.text == "." || value.text == "..")
        throw Kiln::ArgumentError("\"" + value.text + "\" can't be part of a path.");
    return Kiln::EscapeForUrl(value.text);
}

std::string ShownSegment(const PathValue& value) {
    return value.isPrivate ? LogText::OfId(value.text) : Kiln::EscapeForUrl(value.text);
}

// Fills {0} with the first value, {1} with the second and so on. toText decides whether the result
// is fit for sending or for logs.
std::string Fill(std::string_view endpoint, const std::vector<PathValue>& values,
                 std::string (*toText)(const PathValue&)) {
    std::vector<Kiln::FormatValue> texts;
    std::ranges::transform(values, std::back_inserter(texts), toText);
    return Kiln::Format(endpoint, texts);
}

// Names are compared exactly, so "X-Id" and "x-id" both get in. For headers, the later one then
// wins in Headers.
void AddNew(Kiln::HttpHeaders& list, std::string name, std::string value) {
    if (std::ranges::find(list, name, &Kiln::HttpHeaders::value_type::first) != list.end())
        throw Kiln::KeyError("\"" + name + "\" is set twice.");
    list.emplace_back(std::move(name), std::move(value));
}

} // namespace

// Throws if a value is "." or "..", so such a request never exists.
ApiRequest::ApiRequest(std::string method, std::string_view endpoint, const std::vector<PathValue>& values)
    : _method(std::move(method)), _endpoint(Fill(endpoint, values, Segment)),
      _shownEndpoint(Fill(endpoint, values, ShownSegment)) {}

void ApiRequest::AddQueryParameter(std::string name, std::string value) {
    AddNew(_queryParameters, std::move(name), std::move(value));
}

void ApiRequest::AddHeader(std::string name, std::string value) {
    AddNew(_extraHeaders, std::move(name), std::move(value));
}

void ApiRequest::SetRequestBody(std::vector<Kiln::Json::Member> members) {
    _body = Kiln::Json::Object(std::move(members));
}

std::string ApiRequest::Url(std::string_view host, std::string_view endpoint) const {
    if (endpoint.starts_with('/')) endpoint.remove_prefix(1);
    std::string url = "https://" + std::string(host) + "/" + std::string(endpoint) + "?";
    for (const auto& [name, value] : _queryParameters)
        url += Kiln::EscapeForUrl(name) + "=" + Kiln::EscapeForUrl(value) + "&";
    return url + "v=" + std::to_string(_apiVersion);
}

Kiln::HttpHeaders ApiRequest::Headers(const std::string& token) const {
    Kiln::HttpHeaders headers;
    // Replaces an earlier header whose name differs at most in case. So an extra "authorization"
    // header takes the place of the token, and the JSON content type, set last, beats an extra
    // one. A blank value leaves the earlier header as it is.
    const auto set = [&](const std::string& name, const std::string& value) {
        if (Kiln::Trim(value).empty()) return;
        std::erase_if(headers, [&](const auto& header) { return Kiln::EqualsInAnyCase(header.first, name); });
        headers.emplace_back(name, value);
    };
    set("Authorization", token);
    for (const auto& [name, value] : _extraHeaders)
        set(name, value);
    if (_method != "GET") set("Content-Type", "application/json");
    return headers;
}

std::optional<std::string> ApiRequest::JsonBody() const {
    // A GET has no body at all, while other methods send an empty text if no body was set.
    if (_method == "GET") return std::nullopt;
    if (_method != "DELETE") LoggerService::Log("Json serialized: " + (_body ? LogText::Of(*_body) : ""));
    return _body ? _body->Print() : "";
}

bool ApiRequest::IsSuccessful(int status) const {
    // A status added with AddSuccessCode, such as 404, comes back as a normal response, so callers
    // must check for it themselves.
    return HttpStatus::IsSuccess(status) ||
           std::ranges::find(_extraSuccessCodes, status) != _extraSuccessCodes.end();
}

Kiln::Task<APIResponse> ApiRequest::ExecuteTask(Kiln::HttpClient& http, std::string host, std::string token,
                                                std::chrono::milliseconds timeout) const {
    LoggerService::Log("Making " + _method + " request to " + Url(host, _shownEndpoint));
    // The callback keeps its own copy of the source, so it can still finish the task after Send
    // has returned.
    const Kiln::TaskSource<Kiln::HttpResponse> source;
    http.Send({.method = _method,
               .url = CreateQueryUrl(host),
               .headers = Headers(token),
               .body = JsonBody(),
               .timeout = timeout},
              [source](const Kiln::HttpResponse& response) { source.Set(response); });
    const Kiln::HttpResponse answer = co_await source.Task();

    LoggerService::Log(Kiln::Format("KilnWebRequest complete. Result: {0}, Code: {1}, Error: {2}",
                                    Kiln::EnumText(answer.error), answer.status, answer.errorText));
    if (LoggerService::Verbose) LoggerService::Log("Response string: " + LogText::OfBody(answer.body));
    // Must come before the status check, which would otherwise report the timeout as a
    // KestrunApiException.
    if (answer.error == Kiln::HttpError::Timeout)
        throw Kiln::TimeoutError(Kiln::Format("Request to {0} timed out after {1:0.#} seconds",
                                              _shownEndpoint,
                                              std::chrono::duration<double>(timeout).count()));
    // Also covers a missing response, because its status 0 is outside 200 to 299.
    if (!IsSuccessful(answer.status)) throw KestrunApiException(answer.status, answer.body);
    co_return APIResponse{answer.status, answer.body};
}

} // namespace Quorvel::Kestrun
