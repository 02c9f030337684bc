#pragma once

#include <string>
#include <string_view>

namespace Quorvel::Kestrun::KestrunHostUtility {

// The bare host of what a developer may have typed: without blanks, scheme and closing slashes.
std::string Sanitize(std::string_view host);

} // namespace Quorvel::Kestrun::KestrunHostUtility
