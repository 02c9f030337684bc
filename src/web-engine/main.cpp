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

// Shows a page of the web to the game that has started this program.
int main() {
    setpgid(0, 0); // a group of its own, which it ends as a whole
    void* pixels = mmap(nullptr, PageChannel::pixelBytes, PROT_READ | PROT_WRITE, MAP_SHARED,
                        PageChannel::pixelsOfProgram, 0);
    if (pixels == MAP_FAILED) {
        std::fprintf(stderr, "Only the game starts this program, for the pages of the web that it shows.\n");
        return 1;
    }
    // The game must see that this program has ended, though others that it has started may go on for a while.
    for (const int shared : {PageChannel::socketOfProgram, PageChannel::pixelsOfProgram})
        fcntl(shared, F_SETFD, FD_CLOEXEC);
    std::thread(EndWithGame).detach();
    PageChannel game(PageChannel::socketOfProgram);
    WebEngine::Page page(game, static_cast<std::uint32_t*>(pixels));
    const auto obey = [](int, GIOCondition, gpointer page) -> gboolean {
        static_cast<WebEngine::Page*>(page)->Obey();
        return G_SOURCE_CONTINUE;
    };
    g_unix_fd_add(PageChannel::socketOfProgram, G_IO_IN, obey, &page);
    g_main_loop_run(g_main_loop_new(nullptr, FALSE));
}
