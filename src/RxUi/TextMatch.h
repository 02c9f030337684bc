#pragma once

#include <algorithm>
#include <string>
#include <vector>

namespace Quorvel {

// Whether a text is the one that a comparing binder waits for, or one of those.
inline bool Matches(const std::string& value, const std::string& wanted) { return value == wanted; }
inline bool Matches(const std::string& value, const std::vector<std::string>& wanted) {
    return std::ranges::find(wanted, value) != wanted.end();
}

} // namespace Quorvel
