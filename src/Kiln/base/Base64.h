#pragma once

#include <string>
#include <string_view>

// Standard Base64 with "=" padding and without line breaks.
namespace Kiln {

std::string EncodeBase64(std::string_view bytes);

// White space at the ends is allowed; anything else that does not belong there raises a FormatError.
std::string DecodeBase64(std::string_view text);

} // namespace Kiln
