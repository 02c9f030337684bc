#pragma once

#include <string>
#include <string_view>

namespace Quorvel::Kestrun::KestrunHostUtility {

// Returns the bare host from a developer's input: without spaces around it, scheme and trailing slashes.
std::string Sanitize(std::string_view host);

} // namespace Quorvel::Kestrun::KestrunHostUtility
