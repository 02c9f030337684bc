#include "Kiln/base/Files.h"
#include "Kiln/base/FolderLock.h"
#include "Kiln/base/Log.h"
#include "Kiln/phone/Phone.h"
#include "Tillwick.Game/boot/StartGame.h"
#include "Tillwick.Game/config/TSVParser.h"
#include "Tillwick.Game/engagement/messages/desktop/DesktopNotifications.h"
#include "Tillwick.Game/engagement/messages/desktop/TellMessage.h"
#include "Tillwick.Game/engagement/messages/desktop/WakeTimer.h"

#include <cstdlib>
#include <string_view>

// Plays the game in a window. With "--tell" it only shows a message that is due.
int main(int count, char** words) {
    using namespace Quorvel::Tillwick;
    if (count > 1 && words[1] == std::string_view("--tell")) {
        Kiln::RunSafely("telling a message", TellMessage);
        return 0;
    }
    const Kiln::FolderLock lock(Kiln::DataFolder());
    if (!lock.IsHeld()) {
        Kiln::ShowMessage("Tillwick", "The game is running already.");
        return 1;
    }
    SetUpGame(Kiln::DataFolder());
    DesktopNotifications::WakeAt = WakeTimer::Set;
    const auto time = Kiln::TimeSource::System();
    Kiln::Phone phone({540, 960}, "Tillwick", time, MakeNetwork(time));
    // Without one of its tables the game could only go on as a black screen.
    const auto telling = TSVParser::parser().Broken.Subscribe([](const std::string& fault) {
        Kiln::ShowMessage("Tillwick", fault);
        std::quick_exit(1);
    });
    phone.engine.scenes.Load("Preloader");
    phone.Run();
}
