/*
 * Binds the services that report on a visit to a farm. Two of them carry the events,
 * AnalyticsService and GameAnalytics, and the others watch the game and feed them. CloudAnalytics
 * isn't bound here: it reaches GameAnalytics through a provider and stores its events while there
 * is no farm.
 */
#include "Tillwick.Game/analytics/AnalyticsInstaller.h"

#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Analytics/AnalyticsService.h"
#include "Tillwick.Analytics/CrashReportMetadataService.h"
#include "Tillwick.Analytics/CrashlyticsPlayerIdSink.h"
#include "Tillwick.Analytics/IAppsFlyerAdapter.h"
#include "Tillwick.Beacon/BeaconReports.h"
#include "Tillwick.Beacon/BeaconRunner.h"
#include "Tillwick.Core/data/IPlayerPrefs.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Core/player/IAccountManager.h"
#include "Tillwick.Game/analytics/AdReports.h"
#include "Tillwick.Game/analytics/AppsFlyerRunner.h"
#include "Tillwick.Game/analytics/BundleReports.h"
#include "Tillwick.Game/analytics/CardReports.h"
#include "Tillwick.Game/analytics/CloudAnalytics.h"
#include "Tillwick.Game/analytics/FarmReports.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/analytics/ProgressReports.h"
#include "Tillwick.Game/analytics/PurchaseReports.h"
#include "Tillwick.Game/analytics/SessionReports.h"
#include "Tillwick.Game/analytics/UserProperties.h"
#include "Tillwick.Game/cards/shoeboxes/GachaBoxManager.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/cloud/config/ConfigsRunner.h"
#include "Tillwick.Game/cloud/login/IAppBootState.h"
#include "Tillwick.Game/cloud/login/ILoginManager.h"
#include "Tillwick.Game/engagement/promotion/XPromoPlugin.h"
#include "Tillwick.Game/farm/Bird.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"
#include "Tillwick.Game/offers/bundles/OfferManager.h"
#include "Tillwick.Game/offers/segments/SegmentationService.h"
#include "Tillwick.Game/progression/calendar/DailyLoginService.h"
#include "Tillwick.Game/progression/goals/PlayerGoals.h"
#include "Tillwick.Game/progression/research/TechTreeRunner.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/sessions/SessionService.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.General.Consent/ConsentRunner.h"

namespace Quorvel::Tillwick {

void AnalyticsInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<AnalyticsService>(); // a new one for each visit, with its settings
    // The report classes take this as a constructor parameter and subscribe through it, so it
    // doesn't need AtStart itself.
    container.Bind<GameAnalytics>();
    container.Bind<CrashReportMetadataService>().AtStart();
    // The constructor sets the player id and initializes the attribution partner, to which
    // GameAnalytics and AdReports also send.
    container.Bind<AppsFlyerRunner>().AtStart();
    container.Bind<UserProperties>().AtStart();
    container.Bind<SessionReports>().AtStart();
    // FarmReports, CardReports, AdReports and BundleReports do all their work in their
    // constructors and have no other method that starts it. Without AtStart, nothing here would
    // ask for them, and their events would be missing without an error.
    container.Bind<FarmReports>().AtStart();
    container.Bind<ProgressReports>().AtStart();
    container.Bind<CardReports>().AtStart();
    // Takes AnalyticsService besides GameAnalytics, because impressions are sent with their own
    // fixed fields.
    container.Bind<AdReports>().AtStart();
    container.Bind<PurchaseReports>().AtStart();
    container.Bind<BundleReports>().AtStart();
    container.Bind<BeaconReports>().AtStart();
}

} // namespace Quorvel::Tillwick
