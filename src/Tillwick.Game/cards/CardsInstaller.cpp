/*
 * Registers the card and shoebox services in the container that it is given.
 */
#include "Tillwick.Game/cards/CardsInstaller.h"

#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/cards/shoeboxes/GachaBoxManager.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/cards/shoeboxes/ShoeboxAnalytics.h"
#include "Tillwick.Game/farm/FarmTimers.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/crops/PlotDatasFactory.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/GachaOddsReturnRoute.h"

namespace Quorvel::Tillwick {

void CardsInstaller::InstallBindings(Kiln::Container& container) const {
    // CardManager, CollectionStatus and RudolfManager ask for GachaService itself, not for
    // IGachaService, so the class must stay available besides its interface.
    container.Bind<GachaService, IGachaService>();
    // This binding and the next two are marked AtStart, so they don't wait until another object
    // needs them.
    container.Bind<GachaBoxManager>().AtStart();
    container.Bind<ShoeboxAnalytics>().AtStart();
    container.Bind<GachaOddsReturnRoute>().AtStart();
}

} // namespace Quorvel::Tillwick
