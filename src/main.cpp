#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Settings.h"
#include "Kiln/device/Device.h"
#include "Tillwick.Game/boot/StartGame.h"

// Plays the game in a window.
int main() {
    using namespace Quorvel::Tillwick;
    SetUpGame(DefaultDataPath());
    Kiln::Device device({540, 960}, "Tillwick");
    device.engine.scenes.Load("Preloader");
    device.Run();
}
