#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Settings.h"
#include "Kiln/phone/Phone.h"
#include "Tillwick.Game/boot/StartGame.h"

// Plays the game in a window.
int main() {
    using namespace Quorvel::Tillwick;
    SetUpGame(DefaultDataPath());
    Kiln::Phone phone({540, 960}, "Tillwick");
    phone.engine.scenes.Load("Preloader");
    phone.Run();
}
