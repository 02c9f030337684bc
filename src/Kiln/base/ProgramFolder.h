#pragma once

#include <filesystem>

namespace Kiln {

// Where the running program lies, and beside it what comes with it.
inline std::filesystem::path ProgramFolder() {
    return std::filesystem::read_symlink("/proc/self/exe").parent_path();
}

} // namespace Kiln
