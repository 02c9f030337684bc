#include "web-engine/Page.h"

#include <csignal>
#include <fcntl.h>
#include <glib-unix.h>
#include <poll.h>
#include <sys/mman.h>
#include <thread>
#include <unistd.h>

namespace {

using Kiln::PageChannel;

// Ends this program and those that it has started as soon as the game has closed the socket, whatever the
// page does.
void EndWithGame() {
    pollfd game{PageChannel::socketOfProgram, POLLRDHUP, 0};
    while (poll(&game, 1, -1) < 0)
        ;
    kill(0, SIGKILL);
}

} // namespace

// Draws a web page for the game, which has started this program.
int main() {
    setpgid(0, 0); // a process group of its own, for EndWithGame
    void* pixels = mmap(nullptr, PageChannel::pixelBytes, PROT_READ | PROT_WRITE, MAP_SHARED,
                        PageChannel::pixelsOfProgram, 0);
    if (pixels == MAP_FAILED) {
        std::fprintf(stderr, "This program only works when the game starts it, to show web pages.\n");
        return 1;
    }
    // Not inherited by child processes: the game must notice when this program ends, even if they run on.
    for (const int shared : {PageChannel::socketOfProgram, PageChannel::pixelsOfProgram})
        fcntl(shared, F_SETFD, FD_CLOEXEC);
    std::thread(EndWithGame).detach();
    PageChannel game(PageChannel::socketOfProgram);
    WebEngine::Page page(game, static_cast<std::uint32_t*>(pixels));
    const auto runCommands = [](int, GIOCondition, gpointer page) -> gboolean {
        static_cast<WebEngine::Page*>(page)->RunCommands();
        return G_SOURCE_CONTINUE;
    };
    g_unix_fd_add(PageChannel::socketOfProgram, G_IO_IN, runCommands, &page);
    g_main_loop_run(g_main_loop_new(nullptr, FALSE));
}
