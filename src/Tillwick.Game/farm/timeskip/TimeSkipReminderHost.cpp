/*
 * Answers from live game state whether the farm is changing or covered, and shows and saves the
 * time skip reminder, with no state of its own.
 */
#include "Tillwick.Game/farm/timeskip/TimeSkipReminderHost.h"

#include "Tillwick.Core/Consts.h"
#include "Tillwick.Game/farm/Weather.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/Banners.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/menus/MenuSlot.h"

namespace Quorvel::Tillwick {

bool TimeSkipReminderHost::IsInTransition() const {
    return !_game.IsSceneStarted.Value() || _prestige.DoPrestigeNow.Value() || _game.ReloadingMain;
}

// One open menu, overlay, event or banner is enough to make this false. IsInTransition isn't part
// of it, so a caller that needs both answers must ask for both.
bool TimeSkipReminderHost::IsFarmScreenClear() const {
    return _menuSlot.IsMenuSlotFree.Value() && !_game.UI->ToggleMenuOn.Value() &&
           !_game.UI->IsOverlayOpen() && !_weather.SunEventOn.Value() &&
           !_game.HarvestManager->HarvestEventOnGoing().Value() && !_game.UI->Notifications->IsShowing();
}

void TimeSkipReminderHost::ShowReminder() const { _game.UI->Notifications->MakeTimeSkipReminderBanner(); }

void TimeSkipReminderHost::SaveProgress() const {
    _saveLoad.Save(_game.Player, Consts::SaveReasonTimeSkipReminder);
}

} // namespace Quorvel::Tillwick
