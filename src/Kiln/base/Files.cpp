#include "Kiln/base/Files.h"

#include "Kiln/base/Log.h"

#include <array>
#include <cerrno>
#include <cstdlib>
#include <fcntl.h>
#include <filesystem>
#include <system_error>
#include <unistd.h>

namespace Kiln {

namespace {

[[noreturn]] void Fail(const std::string& path, int reason) {
    const auto message = path + ": " + std::generic_category().message(reason);
    if (reason == ENOSPC || reason == EDQUOT) throw DiskFullError(message);
    throw IOError(message);
}

// An open file or folder. Errors name its path.
class OpenFile {
public:
    OpenFile(const std::string& path, int flags, mode_t rights = 0644)
        : _path(path), _file(open(path.c_str(), flags | O_CLOEXEC, rights)) {
        if (_file < 0) Fail(_path, errno);
    }
    ~OpenFile() { close(_file); }
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;

    std::string ReadAll() const {
        std::string content;
        std::array<char, 65536> part;
        while (const auto count = Checked([&] { return read(_file, part.data(), part.size()); }))
            content.append(part.data(), count);
        return content;
    }

    void Write(std::string_view content) const {
        while (!content.empty())
            content.remove_prefix(Checked([&] { return write(_file, content.data(), content.size()); }));
    }

    // Waits until everything is on the disk.
    void Flush() const {
        if (fsync(_file) != 0 && errno != EINVAL)
            Fail(_path, errno); // EINVAL: some file systems can't flush a folder
    }

private:
    // Returns the call's result. Repeats the call if a signal interrupts it.
    template <class F> std::size_t Checked(F call) const {
        for (;;) {
            const ssize_t count = call();
            if (count >= 0) return static_cast<std::size_t>(count);
            if (errno != EINTR) Fail(_path, errno);
        }
    }

    std::string _path;
    int _file;
};

void WriteThrough(const std::string& path, std::string_view content, bool waits, mode_t rights = 0644) {
    auto folder = std::filesystem::path(path).parent_path();
    if (folder.empty()) folder = ".";
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (error) Fail(folder, error.value());

    const auto temporary = path + ".tmp";
    try {
        const OpenFile file(temporary, O_WRONLY | O_CREAT | O_TRUNC, rights);
        file.Write(content);
        if (waits) file.Flush();
        if (std::rename(temporary.c_str(), path.c_str()) != 0) Fail(path, errno);
    } catch (...) {
        unlink(temporary.c_str());
        throw;
    }
    if (waits) OpenFile(folder, O_RDONLY | O_DIRECTORY).Flush();
}

std::string UserFolder(const char* variable, const char* folderInHome) {
    const char* folder = std::getenv(variable);
    if (folder && folder[0] == '/') return std::string(folder) + "/tillwick";
    const char* home = std::getenv("HOME");
    if (!home) throw IOError("The environment names no home folder: HOME is not set.");
    return std::string(home) + "/" + folderInHome + "/tillwick";
}

} // namespace

std::string ReadFile(const std::string& path) { return OpenFile(path, O_RDONLY).ReadAll(); }

bool IsMissing(const std::string& path) {
    std::error_code error;
    return std::filesystem::status(path, error).type() == std::filesystem::file_type::not_found;
}

void WriteFileWhole(const std::string& path, std::string_view content) { WriteThrough(path, content, true); }

void WriteFileQuickly(const std::string& path, std::string_view content) {
    WriteThrough(path, content, false);
}

void WriteSecretFile(const std::string& path, std::string_view content) {
    WriteThrough(path, content, true, 0600);
}

void SetAsideDamaged(const std::string& path, std::string_view fault) {
    // Keeps up to nine damaged files, because an earlier one may contain more than the newest.
    auto aside = path + ".damaged";
    for (int number = 2; number <= 9 && std::filesystem::exists(aside); ++number)
        aside = path + ".damaged" + std::to_string(number);
    std::error_code error;
    std::filesystem::rename(path, aside, error);
    const auto outcome = error ? " could not be renamed: " + error.message() : " was set aside as " + aside;
    WriteLog(LogLevel::Error, "Damaged file: " + path + outcome + ". " + std::string(fault));
}

std::string SettingsFolder() { return UserFolder("XDG_CONFIG_HOME", ".config"); }

std::string DataFolder() { return UserFolder("XDG_DATA_HOME", ".local/share"); }

} // namespace Kiln
