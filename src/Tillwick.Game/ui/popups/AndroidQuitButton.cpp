/*
 * Supplies the actions for two back-key behaviours, which share a base class and differ in what
 * createAction returns. The returned functions look up their target when they run, not when they
 * are created.
 */
#include "Tillwick.Game/ui/popups/AndroidQuitButton.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/planting/Planting.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<AndroidQuitButton> listedQuit;
static const Kiln::Listed<AndroidBackButton_Plant> listedPlant;

void AndroidQuitButton::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<AndroidQuitButton>(info).Base<AndroidBackButtonBehaviour>();
}

std::function<void()> AndroidQuitButton::createAction() {
    return [this] { _game->UI->OpenAndroidQuitMenu(); };
}

void AndroidBackButton_Plant::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<AndroidBackButton_Plant>(info).Base<AndroidBackButtonBehaviour>();
}

std::function<void()> AndroidBackButton_Plant::createAction() {
    // The object must lie below a Planting whenever the action runs, because the result is used
    // directly.
    return [this] { Object().GetInParents<Planting>()->ForceHideUpgradeMenu(); };
}

} // namespace Quorvel::Tillwick
