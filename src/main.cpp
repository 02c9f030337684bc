#include "Kiln/base/Files.h"
#include "Kiln/phone/Phone.h"
#include "Tillwick.Game/boot/StartGame.h"

// Plays the game in a window.
int main() {
    using namespace Quorvel::Tillwick;
    SetUpGame(Kiln::DataFolder());
    Kiln::Phone phone({540, 960}, "Tillwick");
    phone.engine.scenes.Load("Preloader");
    phone.Run();
}
