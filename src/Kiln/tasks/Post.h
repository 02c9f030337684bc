#pragma once

#include <functional>

namespace Kiln {

// Runs the function in the frame loop, before the next frame's work. May be called from any thread.
void Post(std::function<void()> action);

} // namespace Kiln
