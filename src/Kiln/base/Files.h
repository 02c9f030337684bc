#pragma once

#include "Kiln/base/Error.h"

#include <string>
#include <string_view>

namespace Kiln {

// There is no space left to write to.
struct DiskFullError : IOError {
    using IOError::IOError;
};

// The whole content of a file. Raises IOError with the path and the system's reason.
std::string ReadFile(const std::string& path);

// Whether there is no such file. One that can't be looked at may be there.
bool IsMissing(const std::string& path);

// Replaces the file so that it always holds either its old or its new content, whatever happens, and makes
// its folder where missing. Raises IOError or DiskFullError; the old file then stays. Two threads must not
// write the same file at once.
void WriteFileWhole(const std::string& path, std::string_view content);
// The same without a wait for the disk, which can take longer than a frame: a power cut may leave the file
// empty.
void WriteFileQuickly(const std::string& path, std::string_view content);
// Like WriteFileWhole, for what only this user of the device may read.
void WriteSecretFile(const std::string& path, std::string_view content);

// Gives a damaged file the ending ".damaged", with a number beside earlier ones, and logs the fault.
void SetAsideDamaged(const std::string& path, std::string_view fault);

// The player's own folders for the game's settings and data, as the desktop names them.
std::string SettingsFolder();
std::string DataFolder();

} // namespace Kiln
