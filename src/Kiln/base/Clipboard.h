#pragma once

#include <string>

namespace Kiln {

// Returns the text copied last, in any program. Empty when the game runs without a screen.
std::string ReadClipboard();

} // namespace Kiln
