/*
 * Registers the services for cards and the shop in the container. GachaService and MainShopData
 * are bound together with an interface, so other code can depend on IGachaService and
 * IMainShopData instead of the classes. The remaining three have no interface here and are marked
 * with AtStart.
 */
#include "Tillwick.Game/shop/CardsInstaller.h"

#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/farm/FarmTimers.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/Weather.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/PlotDatasFactory.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/progression/TechTreeMultipliers.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/GachaBoxManager.h"
#include "Tillwick.Game/shop/GachaService.h"
#include "Tillwick.Game/shop/MainShopData.h"
#include "Tillwick.Game/shop/ShoeboxAnalytics.h"
#include "Tillwick.Game/ui/GachaOddsReturnRoute.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

void CardsInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<GachaService, IGachaService>();
    container.Bind<GachaBoxManager>().AtStart();
    container.Bind<ShoeboxAnalytics>().AtStart();
    container.Bind<GachaOddsReturnRoute>().AtStart();
    container.Bind<MainShopData, IMainShopData>();
}

} // namespace Quorvel::Tillwick
