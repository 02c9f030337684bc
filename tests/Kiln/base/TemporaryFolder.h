#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

namespace Kiln {

// A new folder for one test, deleted with its content at the end.
class TemporaryFolder {
public:
    explicit TemporaryFolder(const std::filesystem::path& parent = std::filesystem::temp_directory_path())
        : _path((parent / "farm-XXXXXX").string()) {
        if (!mkdtemp(_path.data())) throw std::runtime_error("No temporary folder could be made.");
    }
    ~TemporaryFolder() { std::filesystem::remove_all(_path); }
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

    const std::string& Path() const { return _path; }

private:
    std::string _path;
};

} // namespace Kiln
