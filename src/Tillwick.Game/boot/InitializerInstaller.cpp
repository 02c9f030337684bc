/*
 * Binds the services that the first scene needs and that stay for the whole run. It starts with
 * the phone, settings and encryption, goes on to saves, texts and audio, and then adds the cloud,
 * campaigns, offers, ads and consent, largely through installers of their own. Near the end come
 * the boot step classes that GameLoader asks for and runs. DependencyInstaller later adds the
 * services of a single farm and binds some of the same types again for it.
 */
#include "Tillwick.Game/boot/InitializerInstaller.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/phone/Phone.h"
#include "Tillwick.AdQuality/AdQualityInstaller.h"
#include "Tillwick.Analytics/AnalyticsService.h"
#include "Tillwick.Analytics/FirebaseAppInitialisationService.h"
#include "Tillwick.Analytics/IFirebaseAnalyticsAdapter.h"
#include "Tillwick.Analytics/PartnersInstaller.h"
#include "Tillwick.Audio/AudioService.h"
#include "Tillwick.Audio/AudioSwitch.h"
#include "Tillwick.Audio/DefaultAudioLoader.h"
#include "Tillwick.Beacon/BeaconRunner.h"
#include "Tillwick.Core/data/EncryptorImpl.h"
#include "Tillwick.Core/data/QVPlayerPrefs.h"
#include "Tillwick.Core/network/ConnectivityService.h"
#include "Tillwick.Core/numbers/DefaultCulture.h"
#include "Tillwick.Core/player/AccountManager.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Core/touch/BackButtonRunner.h"
#include "Tillwick.Core/ui/ErrorWindowService.h"
#include "Tillwick.Game/ads/RewardedLoadPolicy.h"
#include "Tillwick.Game/ads/interstitials/InterstitialAdsConfig.h"
#include "Tillwick.Game/ads/interstitials/rules/InterstitialSessionClock.h"
#include "Tillwick.Game/analytics/CloudAnalytics.h"
#include "Tillwick.Game/boot/AppUpdateService.h"
#include "Tillwick.Game/boot/CloudBootSteps.h"
#include "Tillwick.Game/boot/ConfigBootSteps.h"
#include "Tillwick.Game/boot/ContentBootSteps.h"
#include "Tillwick.Game/boot/PartnerBootSteps.h"
#include "Tillwick.Game/boot/SceneProviderWiring.h"
#include "Tillwick.Game/boot/StartGame.h"
#include "Tillwick.Game/boot/SystemDialog.h"
#include "Tillwick.Game/campaigns/CampaignContentInstaller.h"
#include "Tillwick.Game/clock/ServerTimeSyncInstaller.h"
#include "Tillwick.Game/clock/UnbiasedTimeService.h"
#include "Tillwick.Game/cloud/CloudSyncInstaller.h"
#include "Tillwick.Game/cloud/KestrunInstaller.h"
#include "Tillwick.Game/cloud/config/RemoteConfigInstaller.h"
#include "Tillwick.Game/cloud/reload/ConfigReloadInstaller.h"
#include "Tillwick.Game/config/EventParser.h"
#include "Tillwick.Game/config/GameSettingsFactory.h"
#include "Tillwick.Game/engagement/WebPages.h"
#include "Tillwick.Game/engagement/survey/SurveyRunState.h"
#include "Tillwick.Game/offers/chain/ChainOfferInstaller.h"
#include "Tillwick.Game/offers/coupons/CouponInstaller.h"
#include "Tillwick.Game/offers/gems/GemOfferInstaller.h"
#include "Tillwick.Game/offers/noads/NoAdsInstaller.h"
#include "Tillwick.Game/save/InitialBaseDataFactory.h"
#include "Tillwick.Game/save/PlayerDataLoader.h"
#include "Tillwick.Game/shop/store/LocalStore.h"
#include "Tillwick.Game/texts/DevanagariShaping.h"
#include "Tillwick.Game/texts/LanguageService.h"
#include "Tillwick.Game/texts/LocalizationServiceFactory.h"
#include "Tillwick.Game/ui/menus/MenuSlot.h"
#include "Tillwick.General.Consent/ConsentInstaller.h"
#include "Tillwick.General.Consent/ConsentRunner.h"
#include "Tillwick.Max/LocalAdNetwork.h"
#include "Tillwick.Max/MaxAdService.h"
#include "Tillwick.Max/MaxConsentSink.h"
#include "Tillwick.Max/MaxInstaller.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<InitializerInstaller> listed;

void InitializerInstaller::InstallBindings(Kiln::Container& container) {
    // Stands before the bindings, so that services built later on this thread already find the
    // English culture when they read or write numbers.
    DefaultCulture::SetCultureInfoInCurrentThreadToEnglish();
    auto& phone = Kiln::Phone::Current();
    container.BindInstance(phone.input);
    container.BindInstance(phone.http);
    container.BindInstance(phone.preferences);
    // The settings are read when the container calls this function, not while the bindings are
    // being listed.
    container.Bind<Kiln::Settings>(
        [](Kiln::Container&) { return std::make_shared<Kiln::Settings>(ReadSettings()); });
    // The key comes from the settings bound above, so Encryptor can't be built without them. Data
    // that must stay readable between runs depends on this entry staying the same.
    container.Bind<EncryptorImpl, Encryptor>([](Kiln::Container& services) {
        return std::make_shared<EncryptorImpl>(services.Get<Kiln::Settings>().Text("EncryptionKey"));
    });
    container.Bind<PlotDatasFactory>();
    container.Bind<PlotUpgrades>();
    container.Bind<CashUpgradesFactory>();
    container.Bind<SeedUpgradesFactory>();
    // DependencyInstaller binds its own object under the same id, so "Root" means the object of
    // the installer whose container is asked.
    container.BindInstance(Object()).WithId("Root");

    container.Bind<ConnectivityService, IConnectivityService>().AtStart();
    // One clock under several names: GameLoader sets it as UnbiasedTimeService, and other classes
    // can ask for just the interface they need. A new interface of the class has to be added here
    // before it can be found.
    container.Bind<UnbiasedTimeService, ITimeService, IServerTimeSync, IMidSessionTimeSync>().AtStart();
    container.Bind<QVPlayerPrefs, IPlayerPrefs>();
    container.Bind<PlayerDataLoader, BaseDataConverter>();
    container.Bind<StringCache>().AtStart();
    // DependencyInstaller repeats this binding with the same list of types, so that a farm gets
    // fresh settings. An interface added to one list belongs in the other too, or it would lead to
    // different settings during the loading and on the farm.
    container.BindFactory<GameSettings, GameSettingsFactory, IMaxConfig, IAdQualityConfig, IConsentConfig>();
    container.Bind<SaveLoad, ISaveLoad, IProgressSnapshotProvider>();
    container.Bind<GameInstantiator>();
    container.Bind<ErrorWindowService, IErrorWindowService>();
    container.Bind<BackButtonRunner>();
    // This is the save data that GameLoader checks for its version before a farm exists. On the
    // farm, BaseData stands for PlayerData instead.
    container.BindFactory<BaseData, InitialBaseDataFactory>();

    // Binds only the providers. The wiring that belongs to a scene is bound by DependencyInstaller
    // through the same helper.
    FarmServicesForAll::BindProviders(container);
    container.Bind<LanguageService, ILanguageService>();
    container.Bind<DevanagariShaping, IDevanagariShaping>();
    container.Bind<LocalizationParsingService>();
    container.Bind<LocalizationServiceFactory>();
    container.BindFactory<LocalizationService, LocalizationServiceFactory, ILocalizationService>();

    // The loader gets an empty list of named clips and the sounds folder below the assets path, so
    // the folder is its only source given here.
    container.Bind<DefaultAudioLoader, IAudioLoader>([](Kiln::Container&) {
        return std::make_shared<DefaultAudioLoader>(std::vector<NamedClip>(),
                                                    Kiln::ApplicationFacts::Current().assetsPath + "/sounds");
    });
    // DependencyInstaller binds AudioService again for the farm, so this binding serves the first
    // scene and the services that live as long as the game.
    container.Bind<AudioService>();
    container.Bind<AudioSwitch>().AtStart();
    container.Bind<LocationGoalDataFactory>();
    container.Bind<EventShopData::Factory>();
    container.BindFactory<EventConfigs, EventConfigsFactory>();
    container.BindFactory<TechTreeNodeConfigs, TechTreeNodeConfigsFactory>();
    container.Bind<SystemDialog, ISystemDialog>();
    container.Bind<WebPages>();
    // GameLoader shows the force update dialog through this interface, both for a save that is too
    // new and for a game that is too old.
    container.Bind<AppUpdateService, IAppUpdateService>();
    container.Install<KestrunInstaller>();
    container.Install<ServerTimeSyncInstaller>();
    container.Bind<AccountManager, IAccountManager>();
    container.Install<CloudSyncInstaller>();
    container.Bind<CloudAnalytics, ICloudAnalytics>();
    container.Install<RemoteConfigInstaller>();
    container.Install<CampaignContentInstaller>();
    container.Install<ChainOfferInstaller>();
    container.Install<GemOfferInstaller>();
    container.Install<CouponInstaller>();
    container.Install<NoAdsInstaller>();
    container.Install<ConfigReloadInstaller>();
    // GameLoader and ConfigBootSteps both use this service. It remembers whether the bundles that
    // are always needed have been loaded, so it belongs here and not among the services of one
    // farm.
    container.Bind<ContentBootSteps>();
    container.Install<AdQualityInstaller>();
    container.Bind<RewardedLoadPolicy, IRewardedLoadPolicy>();
    container.Install<MaxInstaller>();
    container.Bind<InterstitialAdsCampaignFactory, ICampaignFactory>();
    container.Bind<InterstitialSessionClock>().AtStart();
    container.Bind<SurveyRunState>();
    container.Install<PartnersInstaller>();
    container.Install<ConsentInstaller>();
    container.Bind<PartnerBootSteps>();
    container.Bind<CloudBootSteps>();
    // ConfigBootSteps keeps plain references to ContentBootSteps and to three services of the
    // cloud configuration. They must live at least as long as it does, so none of them may move to
    // the farm's container.
    container.Bind<ConfigBootSteps>();
    container.Bind<BeaconRunner>().AtStart(); // sends reports left by an earlier run
    container.Bind<LocalStore, IStore>();
}

} // namespace Quorvel::Tillwick
