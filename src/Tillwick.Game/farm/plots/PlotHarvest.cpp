/*
 * Counts the swipes over one plot during a harvest. StartHarvest grants them, and each press or
 * entering finger uses one up while the harvest goes on.
 */
#include "Tillwick.Game/farm/plots/PlotHarvest.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/touch/HeldButtons.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/Haptics.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<PlotHarvest> listed;

void PlotHarvest::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<PlotHarvest>(info)
        .Field("Plot", &PlotHarvest::_plot)
        .Field("Animator", &PlotHarvest::_animator)
        .Member("Harvesting", &PlotHarvest::Harvesting);
}

void PlotHarvest::OnStart() {
    Add(RXExt::ButtonDownsOrEnters(*_plot->PlotButton).Subscribe([this](bool) {
        if (_game->HarvestManager->HarvestEventOnGoing().Value()) HarvestCrop();
    }));
}

void PlotHarvest::StartHarvest() {
    // Set before Harvesting, so that whoever hears of it finds the swipes already granted.
    _swipesLeft = swipes;
    Harvesting.Set(true);
}

void PlotHarvest::HarvestCrop() {
    // Before StartHarvest and after the last swipe, touches do nothing.
    if (_swipesLeft < 1) return;
    _haptics->Shake();
    _game->Plots.HarvestSwipes.Publish(_plot->Data->Name);
    _game->HarvestManager->SlerpToTractor(*_plot);
    --_swipesLeft;
    // The cast avoids integer division: 4 swipes left of 5 give 0.8, and the last gives 0.
    CropLeft.Set(static_cast<float>(_swipesLeft) / swipes);
    _animator->Play(_swipesLeft > 0 ? "Harvest" : "HarvestDone");
    if (_swipesLeft == 0) Harvesting.Set(false);
}

} // namespace Quorvel::Tillwick
