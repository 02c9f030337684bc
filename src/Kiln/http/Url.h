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

    // Returns nothing for other schemes, a missing host, user names, blanks and control characters.
    static std::optional<Url> TryParse(std::string_view text);
    // The value of the Host header: the host, with its port unless that is the usual one.
    std::string HostHeader() const;
};

// Percent-encodes a text so that it stays one segment of a path, or one name or value of a query.
std::string EscapeForUrl(std::string_view text);
// Decodes such a text. A percent sign without two hexadecimal digits stays as it is.
std::string UnescapeFromUrl(std::string_view text);

} // namespace Kiln
