/*
 * Registers the services for interstitials with the container: their saved progress, the active
 * campaign, the rules, the analytics, the screen and the coordinator. No ad is requested or
 * decided on here; the bindings only say which classes exist, which interfaces they are bound to
 * and which are marked AtStart.
 */
#include "Tillwick.Game/ads/interstitials/InterstitialAdsInstaller.h"

#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Ads/IMaxConfig.h"
#include "Tillwick.Analytics/AnalyticsService.h"
#include "Tillwick.Analytics/IAppsFlyerAdapter.h"
#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Core/ui/IErrorWindowService.h"
#include "Tillwick.Game/ads/INoAdsEntitlement.h"
#include "Tillwick.Game/ads/interstitials/ActiveInterstitialCampaign.h"
#include "Tillwick.Game/ads/interstitials/AdAudioPause.h"
#include "Tillwick.Game/ads/interstitials/InterstitialAnalytics.h"
#include "Tillwick.Game/ads/interstitials/InterstitialCoordinator.h"
#include "Tillwick.Game/ads/interstitials/InterstitialDebug.h"
#include "Tillwick.Game/ads/interstitials/InterstitialPlacementTriggers.h"
#include "Tillwick.Game/ads/interstitials/InterstitialScreen.h"
#include "Tillwick.Game/ads/interstitials/progress/InterstitialProgressCodec.h"
#include "Tillwick.Game/ads/interstitials/progress/InterstitialProgressRetention.h"
#include "Tillwick.Game/ads/interstitials/progress/InterstitialStateRepository.h"
#include "Tillwick.Game/ads/interstitials/rules/InterstitialCheckInputsBuilder.h"
#include "Tillwick.Game/ads/interstitials/rules/InterstitialSessionClock.h"
#include "Tillwick.Game/ads/interstitials/rules/PriorityWindows.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"
#include "Tillwick.Game/cloud/reload/ReloadBlockers.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/progression/goals/PlayerGoals.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/MenuSlot.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

void InterstitialAdsInstaller::InstallBindings(Kiln::Container& container) const {
    // This binding and the next name general campaign interfaces, so code for campaign progress
    // can work with them without knowing about interstitials.
    container.Bind<InterstitialProgressCodec, ICampaignProgressCodec>();
    container.Bind<InterstitialProgressRetention, ICampaignProgressRetention>();
    container.Bind<InterstitialStateRepository>();
    // Its Initialize starts the reports of rejected campaigns. AtStart means that they don't have
    // to wait for the first request for an ad.
    container.Bind<ActiveInterstitialCampaign>().AtStart();
    container.Bind<PriorityWindows>();
    container.Bind<InterstitialAnalytics>();
    // Its Dispose turns the sound back on if an ad still has it paused.
    container.Bind<AdAudioPause>();
    container.Bind<InterstitialScreen>();
    container.Bind<InterstitialCheckInputsBuilder>();
    // Callers such as HarvestPrestigeGate know only the interface, so another coordinator could be
    // bound here without changing them.
    container.Bind<InterstitialCoordinator, IInterstitialCoordinator>().AtStart();
    container.Bind<InterstitialPlacementTriggers>().AtStart();
    container.Bind<InterstitialDebug>();
}

} // namespace Quorvel::Tillwick
