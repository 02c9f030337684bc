/*
 * Tells the container which classes serve a visit to a farm, on top of what LocationInstaller
 * binds. All bindings but PlayerXp's leave it to the container to supply the constructor's
 * parameters. Classes marked AtStart don't have to wait until another class asks for them; the
 * rest are there for the classes that use them.
 */
#include "Tillwick.Game/farm/FarmInstaller.h"

#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Game/ads/IWelcomeAdCooldown.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/Bird.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/FarmTimers.h"
#include "Tillwick.Game/farm/Haptics.h"
#include "Tillwick.Game/farm/LocationInstaller.h"
#include "Tillwick.Game/farm/SessionStartService.h"
#include "Tillwick.Game/farm/TimeAway.h"
#include "Tillwick.Game/farm/crops/PlotDatas.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotFactors.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/season/DailyDoubles.h"
#include "Tillwick.Game/farm/season/HarvestForecast.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/farm/silo/SiloManager.h"
#include "Tillwick.Game/farm/timeskip/TimeSkipReminderPresenter.h"
#include "Tillwick.Game/farm/timeskip/TimeSkipService.h"
#include "Tillwick.Game/farm/upgrades/BoosterTexts.h"
#include "Tillwick.Game/farm/upgrades/CashUpgrades.h"
#include "Tillwick.Game/farm/upgrades/DurableMultipliers.h"
#include "Tillwick.Game/farm/upgrades/SeedUpgrades.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/progression/career/PlayerXp.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/MenuSlot.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"
#include "Tillwick.Game/ui/menus/PopupVisibilityRegistry.h"

namespace Quorvel::Tillwick {

void FarmInstaller::InstallBindings(Kiln::Container& container) const {
    container.Install<LocationInstaller>();
    container.Bind<UIState>();
    container.Bind<PopupVisibilityRegistry>().AtStart();
    container.Bind<Haptics>();
    container.Bind<Funds>();
    container.Bind<FarmPlots>().AtStart();
    // Needs a function of its own because the level table is plain parsed data, not a service that
    // the container could find by its type.
    container.Bind<PlayerXp>([](Kiln::Container& services) {
        return std::make_shared<PlayerXp>(services.Get<PlayerData>(), PlayerXpLevel::parseLevels());
    });
    // Its constructor takes UIState, Funds, FarmPlots and PlayerXp from the bindings above. It
    // throws if the scene lacks the object HarvestManager, HUD or Farm, or a component it requires
    // on the first two, so the scene's objects must exist before it is made.
    container.Bind<GameService>().AtStart();
    container.Bind<Purchases>();
    container.Bind<TimeAway>();
    container.Bind<SessionStartService>().AtStart();
    container.Bind<MenuSlot>();
    container.Bind<PopupHost>();
    container.Bind<TimeSkipReminderPresenter>().AtStart();
    container.Bind<TimeSkipService>();
    // Not marked AtStart itself, but FarmTimers takes a Bird& in its constructor and so needs one
    // as soon as it is made.
    container.Bind<Bird>();
    // The timers stand still until its Initialize has subscribed to the clock and to the ads'
    // rewards, so it can't wait for another class to ask for it.
    container.Bind<FarmTimers>().AtStart();
    container.Bind<DailyDoubles>();
    container.Bind<Prestige>();
    container.Bind<RewardService>().AtStart();
    container.Bind<SiloManager>().AtStart();
    container.Bind<HarvestForecast>();
    container.Bind<BoosterTexts>();
}

} // namespace Quorvel::Tillwick
