#pragma once

#include <charconv>
#include <string>

namespace Kiln {

// The shortest text that reads back as the same float or double: 0.1f is "0.1", not "0.10000000149011612".
template <class Float> std::string ShortestText(Float value) {
    char buffer[32];
    return {buffer, std::to_chars(buffer, buffer + sizeof buffer, value).ptr};
}

} // namespace Kiln
