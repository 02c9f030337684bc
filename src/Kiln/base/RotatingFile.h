#pragma once

#include <cstdint>
#include <fstream>
#include <string>
#include <string_view>

namespace Kiln {

// A file of lines that stays small for ever: once full it becomes the first of three older ones, and the
// oldest of them goes. Whatever can't be written raises an IOError.
class RotatingFile {
public:
    static constexpr std::int64_t DefaultMaxBytes = 4'194'304;

    explicit RotatingFile(std::string path, std::int64_t maxBytes = DefaultMaxBytes)
        : _path(std::move(path)), _maxBytes(maxBytes) {}

    // Appends a line, and makes the file and its folder where missing. Others see it after a Flush.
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
    std::int64_t _bytes = 0; // in the file
};

} // namespace Kiln
