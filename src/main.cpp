#include "Kiln/base/Files.h"
#include "Kiln/base/FolderLock.h"
#include "Kiln/phone/Phone.h"
#include "Tillwick.Game/boot/StartGame.h"
#include "Tillwick.Game/config/TSVParser.h"

#include <cstdlib>

// Plays the game in a window.
int main() {
    using namespace Quorvel::Tillwick;
    const Kiln::FolderLock lock(Kiln::DataFolder());
    if (!lock.IsHeld()) {
        Kiln::ShowMessage("Tillwick", "The game is running already.");
        return 1;
    }
    SetUpGame(Kiln::DataFolder());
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
