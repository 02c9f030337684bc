#pragma once

#include <cstdint>
#include <fstream>
#include <string>
#include <string_view>

namespace Kiln {

// A text file of limited size. When it is full, it becomes the first of three backups, and the oldest backup
// is deleted. Raises an error if a line can't be written.
class RotatingFile {
public:
    static constexpr std::int64_t DefaultMaxBytes = 4'194'304;

    explicit RotatingFile(std::string path, std::int64_t maxBytes = DefaultMaxBytes)
        : _path(std::move(path)), _maxBytes(maxBytes) {}

    // Appends a line. Creates the file and its folder if missing. Readers may not see the line before Flush.
    void WriteLine(std::string_view line);
    void Flush();
    void Close() { _writer.close(); }

private:
    void Open();
    void Rotate();
    void Check();

    std::string _path;
    std::int64_t _maxBytes;
    std::ofstream _writer;
    std::int64_t _bytes = 0; // size of the file
};

} // namespace Kiln
