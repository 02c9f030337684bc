#pragma once

#include <string>
#include <string_view>

namespace Quorvel {

// Returns the SHA-256 checksum in hexadecimal digits.
std::string Sha256(std::string_view text);

} // namespace Quorvel
