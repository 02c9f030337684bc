#pragma once

#include "Kiln/base/Text.h"

#include <algorithm>
#include <string_view>

namespace Quorvel {

// Whether a path from outside the game stays inside the folder to which it is appended.
inline bool StaysInside(std::string_view path) {
    const auto folders = Kiln::Split(path, '/');
    return !path.starts_with('/') && path.find('\\') == std::string_view::npos &&
           std::ranges::find(folders, "..") == folders.end();
}

} // namespace Quorvel
