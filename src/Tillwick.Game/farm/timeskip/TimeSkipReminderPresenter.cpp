/*
 * Turns the flag PendingTimeSkipReminder into a banner. A set flag asks the popup host for a turn,
 * and Check then looks at the plots again: it drops the reminder, asks for another turn or shows
 * the banner. The flag stays set until Consume clears it.
 */
#include "Tillwick.Game/farm/timeskip/TimeSkipReminderPresenter.h"

#include "Tillwick.Core/Consts.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/hud/Banners.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <algorithm>

namespace Quorvel::Tillwick {

void TimeSkipReminderPresenter::Initialize() {
    _game.Farm->Add(_game.CurrentLocation.PendingTimeSkipReminder.Subscribe(
        [this](bool isPending) { OnPendingChanged(isPending); }));
}

void TimeSkipReminderPresenter::OnPendingChanged(bool isPending) {
    if (!isPending) return;
    _check = _popups.Ask(
        {.Name = "TimeSkipReminder", .Urgency = PopupUrgency::Question, .QuietSeconds = 0.5, .Open = [this] {
             Check();
         }});
}

void TimeSkipReminderPresenter::Check() {
    if (!HasMarkedPlot()) return Consume(); // everything was collected meanwhile
    auto& banners = *_game.UI->Notifications;
    // The flag is still set here. If it were consumed before this test, a busy banner area would
    // cost the player the reminder.
    if (banners.IsShowing()) return OnPendingChanged(true);
    Consume();
    banners.MakeTimeSkipReminderBanner();
}

// Clears before it saves, or the save would still hold a reminder that is due.
void TimeSkipReminderPresenter::Consume() {
    _game.CurrentLocation.PendingTimeSkipReminder.Set(false);
    _saveLoad.Save(_game.Player, Consts::SaveReasonTimeSkipReminder);
}

bool TimeSkipReminderPresenter::HasMarkedPlot() const {
    const auto& location = _game.CurrentLocation;
    return std::ranges::any_of(location.CurrentPlotNames, [&](const std::string& name) {
        // A plot name without a state counts as not marked.
        const auto* state = location.FarmState.Find(name);
        return state && (*state)->TimeSkipMarked.Value();
    });
}

} // namespace Quorvel::Tillwick
