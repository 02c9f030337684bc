#include "Kiln/base/Files.h"
#include "Kiln/base/FolderLock.h"
#include "Kiln/base/Log.h"
#include "Kiln/phone/Phone.h"
#include "Tillwick.Game/boot/StartGame.h"
#include "Tillwick.Game/config/TSVParser.h"
#include "Tillwick.Game/engagement/messages/desktop/DesktopNotifications.h"
#include "Tillwick.Game/engagement/messages/desktop/ShowDueMessage.h"
#include "Tillwick.Game/engagement/messages/desktop/WakeTimer.h"
#include "Tillwick.Game/save/InitialBaseDataFactory.h"

#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <malloc.h>
#include <string_view>

namespace Quorvel::Tillwick {

// Runs the game until the player quits. Returns the exit status.
static int Play() {
    const Kiln::FolderLock lock(Kiln::DataFolder());
    // Keeps other users of the computer out of the folder, unless it belongs to one of them.
    std::error_code ignored;
    std::filesystem::permissions(Kiln::DataFolder(), std::filesystem::perms::owner_all, ignored);
    if (!lock.IsHeld()) {
        Kiln::ShowMessage("Tillwick", "The game is already running.");
        return 1;
    }
    SetUpGame(Kiln::DataFolder());
    DesktopNotifications::WakeAt = WakeTimer::Set;
    InitialBaseDataFactory::Ask = [](const auto& question) {
        const bool triesAgain = Kiln::AskQuestion(question.Title, question.Body, question.Yes, question.No);
        if (!triesAgain) std::quick_exit(1); // without the save, there is only a black screen
        return true;
    };
    const auto time = Kiln::TimeSource::System();
    Kiln::Phone phone({540, 960}, "Tillwick", time, MakeNetwork(time));
    // Quits if a table can't be used: there would only be a black screen.
    const auto subscription = TSVParser::parser().Broken.Subscribe([](const std::string& fault) {
        Kiln::ShowMessage("Tillwick", fault);
        std::quick_exit(1);
    });
    phone.engine.scenes.Load("Preloader");
    phone.Run();
    return 0;
}

} // namespace Quorvel::Tillwick

// Lets the game quit properly, with a save, when the terminal is closed, unless the game was started to
// outlive it.
static void QuitWithTheTerminal() {
    const auto before = std::signal(SIGHUP, [](int) { std::raise(SIGTERM); });
    if (before == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
}

// Plays the game in a window. With "--tell", only shows a notification that is due.
int main(int count, char** words) {
    if (count > 1 && words[1] == std::string_view("--tell")) {
        Kiln::RunSafely("showing a notification", Quorvel::Tillwick::ShowDueMessage);
        return 0;
    }
    QuitWithTheTerminal();
    setenv("SDL_VIDEO_X11_WMCLASS", "tillwick", false); // as in the menu entry, tillwick.desktop
    mallopt(M_MMAP_THRESHOLD, 128 * 1024); // freed large pictures return their memory to the system
    try {
        return Quorvel::Tillwick::Play();
    } catch (const std::exception& error) { // such as a missing or invalid key in the settings
        Kiln::ShowMessage("Tillwick", error.what());
        return 1;
    }
}
