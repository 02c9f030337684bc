/*
 * Appends lines to a file that is opened on first use, and moves that file into a chain of
 * numbered backups when the next line would exceed the limit.
 */
#include "Kiln/base/RotatingFile.h"

#include "Kiln/base/Error.h"

#include <filesystem>

namespace Kiln {

static constexpr int BackupCount = 3;

void RotatingFile::WriteLine(std::string_view line) {
    if (!_writer.is_open()) Open();
    const auto size = static_cast<std::int64_t>(line.size()) + 1;
    // An empty file takes a line of any length, because rotating it would make no more room.
    if (_bytes > 0 && _bytes + size > _maxBytes) {
        Rotate();
        Open();
    }
    _writer << line << '\n';
    Check();
    _bytes += size;
}

void RotatingFile::Flush() {
    if (!_writer.is_open()) return;
    _writer.flush();
    Check();
}

void RotatingFile::Open() {
    std::filesystem::create_directories(std::filesystem::path(_path).parent_path());
    _writer.open(_path, std::ios::app | std::ios::binary);
    Check();
    // The file may hold lines from an earlier run, which count towards the limit.
    _bytes = static_cast<std::int64_t>(std::filesystem::file_size(_path));
}

void RotatingFile::Rotate() {
    _writer.close();
    const auto backup = [this](int number) {
        return number > 0 ? _path + "." + std::to_string(number) : _path;
    };
    // Begins with the oldest, so that each file moves to a name whose own file has already moved
    // on or is to be dropped.
    for (int number = BackupCount; number > 0; --number)
        if (std::filesystem::exists(backup(number - 1)))
            std::filesystem::rename(backup(number - 1), backup(number));
}

void RotatingFile::Check() {
    if (_writer) return;
    _writer.close(); // the next line opens the file again: the disk may have space by then
    throw IOError(_path + " can't be written.");
}

} // namespace Kiln
