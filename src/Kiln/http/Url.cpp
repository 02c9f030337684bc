/*
 * Takes http and https addresses apart, rebuilds the Host header from the parts, and codes text
 * for use inside an address. TryParse works from left to right, from the scheme through the
 * authority to the target, and returns nothing when a check fails. EscapeForUrl and
 * UnescapeFromUrl go through the text byte by byte, and the second undoes the first.
 */
#include "Kiln/http/Url.h"

#include <algorithm>
#include <charconv>

namespace Kiln {

std::optional<Url> Url::TryParse(std::string_view text) {
    if (std::ranges::any_of(text, [](unsigned char c) { return c <= ' ' || c == 127; })) return {};
    Url url;
    url.isSecure = text.starts_with("https://");
    if (!url.isSecure && !text.starts_with("http://")) return {};
    text.remove_prefix(url.isSecure ? 8 : 7);

    const auto authority = text.substr(0, text.find_first_of("/?#"));
    text.remove_prefix(authority.size());
    text = text.substr(0, text.find('#'));
    // The fragment is dropped and the path is never empty: host?x=1#top gives the target /?x=1.
    url.target = text.starts_with('/') ? std::string(text) : "/" + std::string(text);

    // A colon inside the brackets of an IPv6 address doesn't begin a port.
    const auto colon =
        authority.find(':', authority.starts_with('[') ? std::min(authority.find(']'), authority.size()) : 0);
    url.host = authority.substr(0, colon);
    url.port = colon == std::string_view::npos ? (url.isSecure ? "443" : "80")
                                               : std::string(authority.substr(colon + 1));
    if (url.host.starts_with('[')) {
        if (!url.host.ends_with(']')) return {};
        url.host = url.host.substr(1, url.host.size() - 2);
    }
    const bool hasPort = !url.port.empty() && url.port.find_first_not_of("0123456789") == std::string::npos;
    // For user:word@host the first colon ends the host, so it is refused by its port, word@host,
    // which isn't all digits.
    if (url.host.empty() || url.host.find('@') != std::string::npos || !hasPort) return {};
    return url;
}

std::string Url::HostHeader() const {
    const std::string name = host.find(':') == std::string::npos ? host : "[" + host + "]";
    return port == (isSecure ? "443" : "80") ? name : name + ":" + port;
}

std::string EscapeForUrl(std::string_view text) {
    constexpr std::string_view plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
    constexpr std::string_view digits = "0123456789ABCDEF";
    std::string escaped;
    for (const char c : text) {
        // A char may be negative, but the two indices below must lie between 0 and 15.
        const auto byte = static_cast<unsigned char>(c);
        if (plain.find(c) != std::string_view::npos)
            escaped += c;
        else
            escaped.append({'%', digits[byte / 16], digits[byte % 16]});
    }
    return escaped;
}

std::string UnescapeFromUrl(std::string_view text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        unsigned byte = 0; // unsigned, so that a minus sign isn't read as part of a code
        const auto digits = text.substr(i + 1, 2);
        // Both digits must be read: in %4g, from_chars stops after the 4, so the percent sign
        // stays.
        const bool isCode =
            text[i] == '%' && digits.size() == 2 &&
            std::from_chars(digits.data(), digits.data() + 2, byte, 16).ptr == digits.data() + 2;
        plain += isCode ? static_cast<char>(byte) : text[i];
        if (isCode) i += 2;
    }
    return plain;
}

} // namespace Kiln
