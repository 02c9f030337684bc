#include "Tillwick.Game/farm/timeskip/TimeSkipService.h"

#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/TimeAway.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/hud/Banners.h"

namespace Quorvel::Tillwick {

int TimeSkipService::Apply(int hours) {
    std::vector<std::shared_ptr<PlotState>> advanced; // is only known before the skip
    for (const auto& plot : _game.Plots)
        if (plot && plot->IsAdvancedByTimeSkip()) advanced.push_back(plot->State);
    _timeAway.AdvancePlotsFromTimeSkip(static_cast<float>(hours) * 3600);
    for (const auto& state : advanced)
        state->TimeSkipMarked.Set(true);
    if (!advanced.empty() && !_game.UI->Notifications->IsReminderVisible())
        _game.CurrentLocation.PendingTimeSkipReminder.Set(true);
    return LastApplyAffectedPlotCount = static_cast<int>(advanced.size());
}

} // namespace Quorvel::Tillwick
