/*
 * Binds the services of the farm scene into its container. GameLoader opens that scene with a
 * MainArguments value; InstallBindings reads it back, adds objects that belong to the scene, then
 * the settings and the player's data, and leaves many features to installers of their own.
 * Services that outlive a farm are bound by InitializerInstaller. Some types, such as GameSettings
 * and AudioService, are bound in both places, so a change to one list may be needed in the other.
 */
#include "Tillwick.Game/boot/DependencyInstaller.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Analytics/IAppsFlyerAdapter.h"
#include "Tillwick.Audio/AudioService.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/ads/AdsInstaller.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/analytics/AnalyticsInstaller.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/boot/SceneProviderWiring.h"
#include "Tillwick.Game/boot/UpdateAcceptedTOSVersion.h"
#include "Tillwick.Game/campaigns/CampaignContentInstaller.h"
#include "Tillwick.Game/cards/CardsInstaller.h"
#include "Tillwick.Game/cloud/reload/ConfigReloader.h"
#include "Tillwick.Game/cloud/sync/SyncTriggers.h"
#include "Tillwick.Game/cloud/sync/conflict/CloudSyncConflictResolver.h"
#include "Tillwick.Game/config/GameSettingsFactory.h"
#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/engagement/WebPages.h"
#include "Tillwick.Game/engagement/messages/EnableNotificationsManager.h"
#include "Tillwick.Game/engagement/messages/MessagesInstaller.h"
#include "Tillwick.Game/engagement/promotion/XPromoPlugin.h"
#include "Tillwick.Game/engagement/promotion/XPromoService.h"
#include "Tillwick.Game/engagement/review/ReviewPopupManager.h"
#include "Tillwick.Game/engagement/survey/SurveyInstaller.h"
#include "Tillwick.Game/events/EventsInstaller.h"
#include "Tillwick.Game/events/shop/EventShopInstaller.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/FarmInstaller.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/offers/OffersInstaller.h"
#include "Tillwick.Game/offers/bundles/PlotFiveOffer.h"
#include "Tillwick.Game/progression/ProgressionInstaller.h"
#include "Tillwick.Game/save/AutoSaver.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/PlayerDataFactory.h"
#include "Tillwick.Game/save/identity/PlayerIdentityInstaller.h"
#include "Tillwick.Game/save/sessions/SessionService.h"
#include "Tillwick.Game/shop/StoreInstaller.h"
#include "Tillwick.Game/shop/gems/GemShopInstaller.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/ISystemDialog.h"
#include "Tillwick.Game/ui/menus/MenuSlot.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <any>

namespace Quorvel::Tillwick {

static const Kiln::Listed<DependencyInstaller> listed;

// Both fields have the same type, so only the names tell them apart; swapping the two would still
// compile.
void DependencyInstaller::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<DependencyInstaller>(info)
        .Field("CoinSlerps", &DependencyInstaller::_coinSlerps)
        .Field("SunSlerps", &DependencyInstaller::_sunSlerps);
}

void DependencyInstaller::InstallBindings(Kiln::Container& container) {
    // any_cast on a pointer gives null instead of throwing when the scene's argument is absent or
    // of another type. The farm then gets a default MainArguments, so classes that need one can
    // still be built.
    const auto* given = std::any_cast<MainArguments>(&Kiln::Engine::Current().scenes.Argument());
    container.BindInstance(std::make_shared<MainArguments>(given ? *given : MainArguments()));
    container.BindInstance(Object()).WithId("Root");
    container.Bind<GameInstantiator>();
    // The ids keep the two SlerpManager bindings apart. Both references must be set by now,
    // because they are dereferenced here.
    container.BindInstance(*_coinSlerps).WithId("CoinSlerps");
    container.BindInstance(*_sunSlerps).WithId("SunSlerps");

    // Made again for each farm, with overrides that have arrived since.
    container.BindFactory<GameSettings, GameSettingsFactory, IMaxConfig, IAdQualityConfig, IConsentConfig>();
    container.BindFactory<PlayerData, PlayerDataFactory>();
    // Classes that ask for BaseData get this farm's PlayerData, so both names lead to the same
    // state. In the first scene BaseData comes from InitialBaseDataFactory instead.
    container.BindAlias<BaseData, PlayerData>();
    container.Install<PlayerIdentityInstaller>();
    container.Bind<AudioService>();
    container.Install<FarmInstaller>();
    container.Install<ProgressionInstaller>();
    container.Install<CardsInstaller>();
    container.Install<GemShopInstaller>();
    container.Install<EventsInstaller>();
    container.Install<StoreInstaller>();
    container.Install<OffersInstaller>();
    container.Install<CampaignContentMainInstaller>();
    // Its turn among the services that start with the scene is given by ExecutionOrder, a constant
    // of the class, and not by the place of this line.
    container.Bind<ConfigReloadApplyPoint>().AtStart().Order(ConfigReloadApplyPoint::ExecutionOrder);
    container.Install<EventShopInstaller>();
    container.Bind<AutoSaver>().AtStart();
    container.Bind<CloudSyncConflictResolver, ICloudSyncConflictResolver>();
    container.Bind<SyncTriggers>().AtStart();
    // The second half of a pair: InitializerInstaller calls BindProviders of the same helper for
    // the whole run, and the wiring is bound here for one farm.
    FarmServicesForAll::BindWiring(container);
    container.Bind<SessionService>().AtStart();
    container.Bind<UpdateAcceptedTOSVersion>().AtStart();
    container.Bind<XPromoPlugin>();
    container.Bind<XPromoService>();
    container.Bind<ReviewPopupManager>().AtStart();

    container.Install<AdsInstaller>();
    container.Install<SurveyInstaller>();
    container.Install<AnalyticsInstaller>(); // after the services that it watches
    container.Install<MessagesInstaller>();
}

} // namespace Quorvel::Tillwick
