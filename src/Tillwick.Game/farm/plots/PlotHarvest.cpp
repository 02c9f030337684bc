#include "Tillwick.Game/farm/plots/PlotHarvest.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/touch/HeldButtons.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/Haptics.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<PlotHarvest> listed;

void PlotHarvest::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<PlotHarvest>(info)
        .Field("Plot", &PlotHarvest::_plot)
        .Field("Animator", &PlotHarvest::_animator)
        .Field("plotHarvestedClip", &PlotHarvest::_harvestedClip)
        .Field("plotHarvestedClipDelay", &PlotHarvest::_harvestedClipDelay);
}

void PlotHarvest::OnStart() {
    Add(RXExt::ButtonDownsOrEnters(*_plot->PlotButton).Subscribe([this](bool) {
        if (_game->HarvestManager->HarvestEventOnGoing().Value()) HarvestCrop();
    }));
}

void PlotHarvest::StartHarvest() {
    _swipesLeft = _swipes;
    Harvesting.Set(true);
}

void PlotHarvest::HarvestCrop() {
    if (_swipesLeft < 1) return;
    _haptics->Shake();
    _game->UI->HarvestSwipes.SetAndNotify(_plot->Data->Name);
    _game->HarvestManager->FlyToTractor(*_plot);
    _animator->Play("Harvest");
    if (--_swipesLeft > 0) return;
    if (_harvestedClip)
        Add(Kiln::Timer(_harvestedClipDelay).Subscribe([this](std::int64_t) { _harvestedClip->Play(); }));
    Harvesting.Set(false);
}

} // namespace Quorvel::Tillwick
