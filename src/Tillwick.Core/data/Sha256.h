#pragma once

#include <string>
#include <string_view>

namespace Quorvel {

// The checksum of that name, in hexadecimal digits.
std::string Sha256(std::string_view text);

} // namespace Quorvel
