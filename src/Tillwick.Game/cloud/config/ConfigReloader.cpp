/*
 * Turns a held campaign package into a reload of the farm. While a package waits, the menu slot,
 * the UI, the blockers and the player's input are combined into one stream, which lets
 * ReloadMain() run after a long enough calm.
 */
#include "Tillwick.Game/cloud/config/ConfigReloader.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/input/Input.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/cloud/config/ConfigsSettingsManager.h"
#include "Tillwick.Game/cloud/config/ReloadBlockers.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/menus/MenuSlot.h"

namespace Quorvel::Tillwick {

void ConfigReloader::Initialize() {
    _settings.BeginFarm();
    // A newer package starts the wait again. A null one switches to an empty stream, which calls
    // off the reload.
    _game.Farm->Add(_settings.Held()
                        .SwitchMap([safe = WhenSafe()](const CampaignPackage& package) {
                            return package ? safe : Kiln::Stream<bool>();
                        })
                        .Subscribe([this](bool) { _game.ReloadMain(); }));
}

// No menu, payment or ad lies over the farm, and neither sun, harvest nor planting needs it.
Kiln::Stream<bool> ConfigReloader::WhenSafe() const {
    // The value is ignored, but each event restarts the debounce: a touch in second 9 puts the
    // reload off by another 10. StartWith is needed because CombineLatest emits nothing until each
    // source has a value.
    const auto isUsed = Kiln::Merge<bool>(Kiln::Input::Current().Used, Kiln::Engine::Current().WhenPaused());
    return Kiln::CombineLatest(_slot.IsMenuSlotFree, _game.UI->UIToggled, _game.UI->ToggleMenuOn,
                               _blockers.AnyBusy(), isUsed.StartWith(true),
                               [](bool isSlotFree, bool isCalm, bool isPlanting, bool isBusy, bool) {
                                   return isSlotFree && isCalm && !isPlanting && !isBusy;
                               })
        .Debounce(SafeStateHold, Kiln::MainThreadUnscaled())
        .Filter([](bool safe) { return safe; });
}

} // namespace Quorvel::Tillwick
