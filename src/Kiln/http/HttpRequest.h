#pragma once

#include <chrono>
#include <cstddef>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace Kiln {

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;

// What to ask a server for. Redirects are not followed.
struct HttpRequest {
    std::string method = "GET";
    std::string url; // http or https, percent-encoded
    HttpHeaders headers;
    std::optional<std::string> body; // an empty text is sent as a body too
    std::chrono::milliseconds timeout = std::chrono::seconds(30);
    std::size_t maxResponseSize = 16 * 1024 * 1024;
};

// Why no complete answer arrived.
enum class HttpError { None, InvalidRequest, Connection, Timeout, Tls, Data };

// The server's answer, whatever its status, or the reason why there is none.
struct HttpResponse {
    int status = 0; // 0 without an answer
    HttpHeaders headers;
    std::string body;
    HttpError error = HttpError::None;
    std::string errorText;
};

} // namespace Kiln
