#include "Kiln/web/PageProgram.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/ProgramFolder.h"

#include <csignal>
#include <cstring>
#include <fcntl.h>
#include <spawn.h>
#include <sys/mman.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace Kiln {

namespace {

// Pages see none of the player's own settings, and leave nothing behind.
constexpr const char* environment[] = {
    "LC_ALL=C.UTF-8",
    "HOME=/dev/null",          // where not even root can create a folder
    "LIBGL_ALWAYS_SOFTWARE=1", // pages look the same on every machine
    "LP_NUM_THREADS=2",        // leaves other processors to the game
    "MESA_SHADER_CACHE_DISABLE=1",
    // The sandbox would need a home folder, and fails in containers. All pages are the game's own, without
    // network.
    "WEBKIT_DISABLE_SANDBOX_THIS_IS_DANGEROUS=1",
    nullptr,
};

} // namespace

std::string& PageProgram::Path() {
    static std::string path = ProgramFolder() / "web-engine";
    return path;
}

PageProgram::PageProgram() : _memory(memfd_create("page", MFD_CLOEXEC | MFD_ALLOW_SEALING)) {
    // Sealed: if the page's program shrank the memory, reading it would crash the game.
    constexpr int seals = F_SEAL_SHRINK | F_SEAL_GROW | F_SEAL_SEAL;
    if (ftruncate(_memory, PageChannel::pixelBytes) != 0 || fcntl(_memory, F_ADD_SEALS, seals) != 0)
        throw Error("The shared memory or socket for a web page can't be created.");
    _pixels = mmap(nullptr, PageChannel::pixelBytes, PROT_READ, MAP_SHARED, _memory, 0);
    int sockets[2];
    if (_pixels == MAP_FAILED || socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, sockets) != 0)
        throw Error("The shared memory or socket for a web page can't be created.");
    fcntl(sockets[0], F_SETFL, O_NONBLOCK);
    _channel = std::make_unique<PageChannel>(sockets[0]);
    Start(sockets[1]);
}

void PageProgram::Start(int socket) {
    // Moved above the target numbers, so that the first dup2 doesn't overwrite the source of the second.
    constexpr int above = PageChannel::pixelsOfProgram + 1;
    const int from = fcntl(socket, F_DUPFD_CLOEXEC, above), memory = fcntl(_memory, F_DUPFD_CLOEXEC, above);
    close(socket);
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_addopen(&files, STDIN_FILENO, "/dev/null", O_RDONLY, 0);
    for (const int output : {STDOUT_FILENO, STDERR_FILENO}) // errors of scripts come through the channel
        posix_spawn_file_actions_addopen(&files, output, "/dev/null", O_WRONLY, 0);
    posix_spawn_file_actions_adddup2(&files, from, PageChannel::socketOfProgram);
    posix_spawn_file_actions_adddup2(&files, memory, PageChannel::pixelsOfProgram);
    posix_spawn_file_actions_addclosefrom_np(&files, above);
    posix_spawnattr_t attributes;
    posix_spawnattr_init(&attributes);
    posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETPGROUP); // lets kill end its child processes too
    const char* arguments[] = {Path().c_str(), nullptr};
    const int error = posix_spawn(&_process, arguments[0], &files, &attributes,
                                  const_cast<char* const*>(arguments), const_cast<char* const*>(environment));
    posix_spawnattr_destroy(&attributes);
    posix_spawn_file_actions_destroy(&files);
    close(from);
    close(memory);
    if (error == 0) return;
    _process = 0;
    WriteLog(LogLevel::Warning, Path() + " can't be started: " + std::strerror(error));
}

PageProgram::~PageProgram() {
    munmap(const_cast<void*>(_pixels), PageChannel::pixelBytes);
    close(_memory);
    if (!_process) return;
    kill(-_process, SIGKILL);
    // On a thread, because freeing the program's memory takes a moment and would hold up the frame.
    std::thread([process = _process] { waitpid(process, nullptr, 0); }).detach();
}

Bitmap PageProgram::ReadPicture(int width, int height) const {
    constexpr int longest = 8192;
    if (width < 1 || height < 1 || width > longest || height > longest) return {};
    Bitmap picture(width, height);
    const std::size_t bytes = picture.pixels.size() * sizeof picture.pixels[0];
    if (bytes > PageChannel::pixelBytes) return {};
    std::memcpy(picture.pixels.data(), _pixels, bytes);
    return picture;
}

} // namespace Kiln
