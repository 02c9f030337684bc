#include "Tillwick.Game/farm/timeskip/TimeSkipService.h"

#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/TimeAway.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/hud/Banners.h"

namespace Quorvel::Tillwick {

void TimeSkipService::Initialize() {
    _game.Farm->Add(_game.Plots.FarmerCount.Subscribe([this](int farmers) {
        const auto& waiting = _game.CurrentLocation.WaitingHours;
        if (farmers == 0 || waiting.Value() == 0) return;
        const int hours = waiting.Value();
        waiting.Set(0);
        Apply(hours);
    }));
}

int TimeSkipService::Apply(int hours) {
    const bool isOfUse = _game.Plots.FarmerCount.Value() > 0;
    if (!isOfUse) KeepForFarmer(hours);
    return LastApplyAffectedPlotCount = isOfUse ? Skip(hours) : 0;
}

void TimeSkipService::KeepForFarmer(int hours) {
    const auto& waiting = _game.CurrentLocation.WaitingHours;
    waiting.Set(waiting.Value() + hours);
    _game.UI->Notifications->MakeNotificationBannerObject(_texts.Text("TimeSkip.Waits"), {"clock"});
}

int TimeSkipService::Skip(int hours) {
    std::vector<std::shared_ptr<PlotState>> advanced; // is only known before the skip
    for (const auto& plot : _game.Plots)
        if (plot && plot->IsAdvancedByTimeSkip()) advanced.push_back(plot->State);
    _timeAway.AdvancePlotsFromTimeSkip(static_cast<float>(hours) * 3600);
    for (const auto& state : advanced)
        state->TimeSkipMarked.Set(true);
    if (!advanced.empty() && !_game.UI->Notifications->IsReminderVisible())
        _game.CurrentLocation.PendingTimeSkipReminder.Set(true);
    return static_cast<int>(advanced.size());
}

} // namespace Quorvel::Tillwick
