#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Kiln {

// The parts of an http or https address that a request needs.
struct Url {
    bool isSecure = false;
    std::string host; // without the brackets of an IPv6 address
    std::string port;
    std::string target; // path and query

    // Nothing for other schemes, a missing host, user names, blanks and control characters.
    static std::optional<Url> TryParse(std::string_view text);
    // The host as the Host header names it: with a port that is not the usual one.
    std::string HostHeader() const;
};

// Percent-encodes a text so that it stays one segment of a path, or one name or value of a query.
std::string EscapeForUrl(std::string_view text);
// The text that was encoded so. What is no code stays as it is.
std::string UnescapeFromUrl(std::string_view text);

} // namespace Kiln
