/*
 * Decides when a reload may happen: BlockReason checks the farm's state at one instant, and
 * WhenSafe turns that into a stream that sends only after an unbroken quiet time.
 */
#include "Tillwick.Game/cloud/reload/ReloadSafeState.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/cloud/reload/ReloadBlockers.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/UserActivityMonitor.h"
#include "Tillwick.Game/ui/menus/MenuSlot.h"

namespace Quorvel::Tillwick {

Kiln::Stream<bool> ReloadSafeState::WhenSafe() const {
    // Restarts the wait on every blocked frame, so the ten seconds count from the end of whatever
    // blocked.
    const auto blocked = Kiln::EveryFrame()
                             .Filter([this](std::int64_t) { return !BlockReason().empty(); })
                             .Map([](std::int64_t) { return true; });
    // StartWith begins the first wait without any input, and SwitchMap replaces a running wait on
    // each event. A touch 4 seconds into a wait moves the signal from second 10 to second 14.
    return Kiln::Merge<bool>(UserActivityMonitor::Input(), UserActivityMonitor::FocusChanged(), blocked)
        .StartWith(true)
        .SwitchMap([](bool) { return Kiln::Interval(SafeStateHold, Kiln::MainThreadUnscaled()); })
        .Map([this](std::int64_t) { return BlockReason().empty(); })
        .Filter(RXExt::IsTrue);
}

std::string ReloadSafeState::BlockReason() const {
    const auto* game = _game.Current();
    const auto* uiState = _uiState.Current();
    const auto* store = _store.Current();
    const auto* slot = _slot.Current();
    // Comes first because the checks below dereference all four.
    if (!game || !uiState || !store || !slot) return "main not loaded";
    if (game->ReloadingMain) return "reloading";
    if (const auto& menu = uiState->MenuOpen.Value(); menu != Menu::None)
        return "menu " + Kiln::EnumText(menu->MenuId);
    if (store->PurchaseInProgress.Value()) return "purchase";
    if (_blockers.AnyBusy()) return "busy " + _blockers.Owners();
    if (!slot->IsMenuSlotFree.Value()) return "popup or ad";
    if (!game->UI->UIToggled.Value()) return "sun or harvest";
    return game->UI->ToggleMenuOn.Value() ? "planting" : "";
}

} // namespace Quorvel::Tillwick
