/*
 * Starts the flight of experience on two occasions: when gameplay gives experience as a reward,
 * and when a plot's experience is collected. The first has no crop, so it is looked up from the
 * plot at position 1; both then take the same path by crop name. Only the animation happens here,
 * and the player's experience isn't changed.
 */
#include "Tillwick.Game/ui/hud/ExperienceFlight.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/progression/career/XPCollectionService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<ExperienceFlight> listed;

void ExperienceFlight::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ExperienceFlight>(info).Field("ExpSlerp", &ExperienceFlight::_expSlerp);
}

void ExperienceFlight::OnStart() {
    Add(_rewards->RewardGiven
            .Filter([](const RewardGiven& given) {
                return given.Source == IncomeType::Gameplay && given.Reward.Type == RewardType::addToExp;
            })
            .Subscribe([this](const RewardGiven&) { SlerpXPToHUDFromFarmPlotPosition(1); }));
    Add(_collection->FarmPlotXPCollected.Subscribe(
        [this](const std::string& crop) { SlerpXPToHUDFromPlot(crop); }));
}

void ExperienceFlight::SlerpXPToHUDFromPlot(const std::string& crop) {
    const auto* plot = _game->Plots.FindPlot(crop);
    // Nothing flies for a crop without a plot, or while the sun event is on.
    if (plot && !_weather->SunEventOn.Value())
        _expSlerp->SlerpFromWorld(plot->Object().transform.Position(), 5);
}

void ExperienceFlight::SlerpXPToHUDFromFarmPlotPosition(int position) {
    SlerpXPToHUDFromPlot(_game->Plots.At(position).Data->Name);
}

} // namespace Quorvel::Tillwick
