/*
 * Advances the plots by whole hours, at once or after a wait. Apply skips right away or adds the
 * hours to the current location's WaitingHours. A tick each second then runs EarlySeasonTimer down
 * and skips when it is at zero, while EndWait uses the hours up early. Both clear WaitingHours
 * before the plots advance, so the same hours can't pass twice.
 */
#include "Tillwick.Game/farm/timeskip/TimeSkipService.h"

#include "Tillwick.Game/farm/Countdown.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/TimeAway.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/hud/Banners.h"

namespace Quorvel::Tillwick {

void TimeSkipService::Initialize() {
    _game.Farm->Add(Kiln::Interval(1).Subscribe([this](std::int64_t) { CountDownWait(); }));
}

void TimeSkipService::CountDownWait() {
    if (IsEnding()) return;
    // Comes before the test for a farmer, so the hours reach the main farm even while nobody works
    // there.
    if (_game.IsMainLocation()) BringHoursHome();
    auto& location = _game.CurrentLocation;
    if (_game.Plots.FarmerCount.Value() == 0) return;
    Countdown::Advance(location.EarlySeasonTimer, 1);
    if (location.WaitingHours.Value() == 0 || location.EarlySeasonTimer.Value() > 0) return;
    const int hours = location.WaitingHours.Value();
    location.WaitingHours.Set(0);
    Skip(hours);
}

bool TimeSkipService::IsEnding() const {
    return _game.HarvestManager->HarvestEventOnGoing().Value() ||
           (!_game.IsMainLocation() && _game.CurrentLocation.IsOver(_game.timeService.NowUTC()));
}

void TimeSkipService::BringHoursHome() {
    const auto now = _game.timeService.NowUTC();
    auto& home = _game.CurrentLocation.WaitingHours;
    for (const auto& [id, farm] : _game.Player.EventStates) {
        if (farm == _game.Player.MainFarm || !farm->IsOver(now)) continue;
        home.Set(home.Value() + farm->WaitingHours.Value());
        // This runs every second, so hours left here would be added to the main farm again at the
        // next tick.
        farm->WaitingHours.Set(0);
    }
}

void TimeSkipService::EndWait() {
    auto& waiting = _game.CurrentLocation.WaitingHours;
    const int hours = waiting.Value();
    // IsEnding is true once the harvest event is on, so a harvest must call this before it starts
    // that event, or the hours go on waiting.
    if (hours == 0 || !_game.IsMainLocation() || IsEnding() || _game.Plots.FarmerCount.Value() == 0) return;
    waiting.Set(0);
    _timeAway.AdvancePlotsFromTimeSkip(static_cast<float>(hours) * 3600);
}

int TimeSkipService::Apply(int hours) {
    auto& location = _game.CurrentLocation;
    const bool isEnding = IsEnding();
    // Decides the text even if EarlySeasonTimer is on, because that timer doesn't run without a farmer.
    const bool needsFarmer = !isEnding && _game.Plots.FarmerCount.Value() == 0;
    const bool waits = isEnding || needsFarmer || location.EarlySeasonTimer.Value() > 0;
    if (waits) {
        // Hours add up: 2 and then 3 waiting hours pass later as one skip of 5.
        location.WaitingHours.Set(location.WaitingHours.Value() + hours);
        const auto* text = needsFarmer ? "TimeSkip.Waits" : "TimeSkip.WaitsForSeason";
        _game.UI->Notifications->MakeNotificationBannerObject(_texts.Text(text), {"stopwatch"});
    }
    // A later skip by CountDownWait doesn't change this count, which stays 0 for hours that had to
    // wait.
    return LastApplyAffectedPlotCount = waits ? 0 : Skip(hours);
}

int TimeSkipService::Skip(int hours) {
    std::vector<std::shared_ptr<PlotState>> advanced; // found before the skip, which changes the result
    for (const auto& plot : _game.Plots)
        if (plot && plot->IsAdvancedByTimeSkip()) advanced.push_back(plot->State);
    _timeAway.AdvancePlotsFromTimeSkip(static_cast<float>(hours) * 3600);
    // The marks must come before the flag, because the reminder is dropped if it finds no marked
    // plot.
    for (const auto& state : advanced)
        state->TimeSkipMarked.Set(true);
    if (!advanced.empty() && !_game.UI->Notifications->IsReminderVisible())
        _game.CurrentLocation.PendingTimeSkipReminder.Set(true);
    return static_cast<int>(advanced.size());
}

} // namespace Quorvel::Tillwick
