#pragma once

#include <string>
#include <string_view>

// Standard Base64 with "=" padding and without line breaks.
namespace Kiln {

std::string EncodeBase64(std::string_view bytes);

// Ignores white space at both ends. Raises FormatError if the rest isn't valid Base64.
std::string DecodeBase64(std::string_view text);

} // namespace Kiln
