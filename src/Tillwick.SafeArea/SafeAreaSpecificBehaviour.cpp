/*
 * Checks the screen once and hands the result to two hooks, which do nothing unless a subclass
 * overrides them. SetupOnce comes first, so that it still sees the object unchanged.
 */
#include "Tillwick.SafeArea/SafeAreaSpecificBehaviour.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.SafeArea/Insets.h"

namespace Quorvel {

void SafeAreaSpecificBehaviour::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SafeAreaSpecificBehaviour>(info).Field("EnabledOnDevice",
                                                       &SafeAreaSpecificBehaviour::EnabledOnDevice);
}

void SafeAreaSpecificBehaviour::OnCreated() {
    const bool enabled = EnabledOnDevice && isSafeAreaDevice();
    SetupOnce(enabled);
    Setup(enabled);
}

bool SafeAreaSpecificBehaviour::isSafeAreaDevice() const {
    const auto [left, right, top, bottom] = Insets::OfScreen();
    // These margins are in pixels; a largest margin up to 0.1 counts as none.
    return std::max({left, right, top, bottom}) > 0.1F;
}

void SafeAreaSpecificBehaviour::SetupOnce(bool) {}

void SafeAreaSpecificBehaviour::Setup(bool) {}

} // namespace Quorvel
