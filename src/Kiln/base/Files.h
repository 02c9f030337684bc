#pragma once

#include "Kiln/base/Error.h"

#include <string>
#include <string_view>

namespace Kiln {

// The disk or the user's quota is full.
struct DiskFullError : IOError {
    using IOError::IOError;
};

// The whole content of a file. Raises IOError with the path and the system's reason.
std::string ReadFile(const std::string& path);

// Whether the file certainly doesn't exist. False if that can't be checked.
bool IsMissing(const std::string& path);

// Replaces the file atomically: whatever happens, it has either its old or its new content. Creates its
// folder if missing. Raises IOError or DiskFullError. Two threads must not write the same file at once.
void WriteFileWhole(const std::string& path, std::string_view content);
// The same without waiting for the disk, which can take longer than a frame. A power cut may empty the file.
void WriteFileQuickly(const std::string& path, std::string_view content);
// Like WriteFileWhole, but only this user of the device may read the file.
void WriteSecretFile(const std::string& path, std::string_view content);

// Appends ".damaged" to the file's name, and a number if that name is taken. Logs the fault.
void SetAsideDamaged(const std::string& path, std::string_view fault);

// The game's folders for this user's settings and data. XDG_CONFIG_HOME and XDG_DATA_HOME can move them.
std::string SettingsFolder();
std::string DataFolder();

} // namespace Kiln
