#pragma once

#include <string>

namespace Kiln {

// What was copied last, here or in another program. It is empty without a screen.
std::string ReadClipboard();

} // namespace Kiln
