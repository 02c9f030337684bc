#include "Kiln/base/Files.h"
#include "Kiln/base/FolderLock.h"
#include "Kiln/phone/Phone.h"
#include "Tillwick.Game/boot/StartGame.h"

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
    phone.engine.scenes.Load("Preloader");
    phone.Run();
}
