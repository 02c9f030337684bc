#pragma once

#include "Kiln/base/Text.h"

#include <algorithm>
#include <string_view>

namespace Quorvel {

// Whether a path that came from outside stays below the folder that it is to be appended to.
inline bool StaysInside(std::string_view path) {
    const auto folders = Kiln::Split(path, '/');
    return !path.starts_with('/') && path.find('\\') == std::string_view::npos &&
           std::ranges::find(folders, "..") == folders.end();
}

} // namespace Quorvel
