/*
 * Registers a farm's ad services with its container: the counts of watched ads, the launcher, two
 * cooldowns, and the managers for the bird and for the welcome back. Three bindings are marked
 * AtStart, and the others are not. The interstitial ads have an installer of their own, which is
 * run last on the same container.
 */
#include "Tillwick.Game/ads/AdsInstaller.h"

#include "Tillwick.Game/ads/RewardedAdLauncher.h"
#include "Tillwick.Game/ads/SunAdCooldown.h"
#include "Tillwick.Game/ads/WatchedAds.h"
#include "Tillwick.Game/ads/WelcomeAdCooldown.h"
#include "Tillwick.Game/ads/WelcomeBackManager.h"
#include "Tillwick.Game/ads/bird/BirdAdManager.h"
#include "Tillwick.Game/ads/interstitials/InterstitialAdsInstaller.h"
#include "Tillwick.Game/farm/Bird.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/SessionStartService.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/season/DailyDoubles.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

void AdsInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<WatchedAds>().AtStart(); // before AdReports, whose reports include these counts
    container.Bind<RewardedAdLauncher, IRewardedAdLauncher>().AtStart();
    // The cooldowns are bound together with their interfaces, as the launcher is, so users can
    // depend on the interface and need not know AdCooldown's rules.
    container.Bind<SunAdCooldown, ISunAdCooldown>();
    container.Bind<WelcomeAdCooldown, IWelcomeAdCooldown>();
    container.Bind<BirdAdManager>();
    container.Bind<WelcomeBackManager>().AtStart();
    container.Install<InterstitialAdsInstaller>();
}

} // namespace Quorvel::Tillwick
