#pragma once

#include <filesystem>

namespace Kiln {

// The folder of the running program, which also has the files that come with it.
inline std::filesystem::path ProgramFolder() {
    return std::filesystem::read_symlink("/proc/self/exe").parent_path();
}

} // namespace Kiln
