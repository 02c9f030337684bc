#pragma once

#include <chrono>
#include <cstddef>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace Kiln {

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;

// A request to a server. Redirects are not followed.
struct HttpRequest {
    std::string method = "GET";
    std::string url; // http or https, percent-encoded
    HttpHeaders headers;
    std::optional<std::string> body; // an empty text is sent as a body too
    std::chrono::milliseconds timeout = std::chrono::seconds(30);
    std::size_t maxResponseSize = 16 * 1024 * 1024;
};

// Why no complete response arrived.
enum class HttpError { None, InvalidRequest, Connection, Timeout, Tls, Data };

// The server's response, whatever its status, or the reason why there is none.
struct HttpResponse {
    int status = 0; // 0 without a response
    HttpHeaders headers;
    std::string body;
    HttpError error = HttpError::None;
    std::string errorText;
};

} // namespace Kiln
