/*
 * Registers the services of the campaigns in two containers. The first installer covers loading
 * content, choosing skins and running lifecycles, and the second covers a farm's progress and its
 * live campaigns. Services that must act without being asked for are marked AtStart, and where the
 * order of starting matters, it is given as a number.
 */
#include "Tillwick.Game/campaigns/CampaignContentInstaller.h"

#include "Kiln/base/Settings.h"
#include "Kiln/http/HttpClient.h"
#include "ORBSDK.ContentManagement/ContentManagementInstaller.h"
#include "ORBSDK.ContentManagement/bundles/ManifestLoadService.h"
#include "ORBSDK.ContentManagement/bundles/ManifestTokensService.h"
#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"
#include "ORBSDK.ContentManagement/catalog/published/PublishedContent.h"
#include "Quorvel.Kestrun/local/ServerAddress.h"
#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Core/scene/SceneServiceProvider.h"
#include "Tillwick.Game/campaigns/CampaignFactory.h"
#include "Tillwick.Game/campaigns/MilestoneEventConfig.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignKeepAlive.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignLifecycleLog.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignLifecycles.h"
#include "Tillwick.Game/campaigns/lifecycle/LiveCampaigns.h"
#include "Tillwick.Game/campaigns/lifecycle/schedule/CampaignReset.h"
#include "Tillwick.Game/campaigns/lifecycle/schedule/CampaignResetHandover.h"
#include "Tillwick.Game/campaigns/lifecycle/schedule/CampaignRetry.h"
#include "Tillwick.Game/campaigns/lifecycle/schedule/CampaignScheduling.h"
#include "Tillwick.Game/campaigns/progress/CampaignPackageProgressSync.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/campaigns/skins/BundlePriorityParser.h"
#include "Tillwick.Game/campaigns/skins/CampaignDefaultSkinConfig.h"
#include "Tillwick.Game/campaigns/skins/CampaignIconsManifest.h"
#include "Tillwick.Game/campaigns/skins/CampaignTypeTokens.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"
#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"
#include "Tillwick.Game/cloud/login/IAppBootState.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

namespace {

// Loads bundles from the server named in the settings, or else from the one inside the game.
std::shared_ptr<PublishedContent> MakeContent(Kiln::Container& services) {
    const auto& settings = services.Get<Kiln::Settings>();
    // The host is set between the scheme and the folder of the bundles, so the setting must hold a
    // bare host name, without a scheme or a slash at the end.
    const auto host = settings.Text("ContentHost", Kestrun::Local::ServerAddress::Inside);
    // SigningKey is also the key of the game's tables, so changing it affects both.
    return std::make_shared<PublishedContent>(services.Get<Kiln::HttpClient>(),
                                              "https://" + host + "/bundles/",
                                              MessageSigner(settings.Text("SigningKey")));
}

} // namespace

void CampaignContentInstaller::InstallBindings(Kiln::Container& container) const {
    // The priorities are parsed here, during installation, and not when the first bundle is
    // loaded.
    container.Install(ContentManagementInstaller(BundlePriorityParser::ParseSettings()));
    // MakeContent is needed because the address and the signer are put together from settings.
    // Users of the content ask for IContentSource.
    container.Bind<PublishedContent, IContentSource>(MakeContent).AtStart();
    // This is parsed at once and handed over as a finished object, unlike the types around it,
    // which the container makes.
    container.BindInstance(std::make_shared<CampaignDefaultSkinConfig>(CampaignDefaultSkinConfig::Parse()));
    container.Bind<CampaignDefaultBundleKeys, IDefaultBundleKeys>();
    container.Bind<CampaignSharedBundleKeys, ISharedBundleKeys>();
    // A factory reads one type of campaign, and this is the only one bound here. A further type
    // needs a factory of its own.
    container.Bind<MilestoneEventCampaignFactory, ICampaignFactory>();

    container.Bind<CampaignLifecycleLog>();
    container.Bind<CampaignKeepAlive>();
    container.Bind<CampaignTypeTokens>();
    container.Bind<CampaignSkinResolver>();
    container.Bind<CampaignIconsManifest>();
    // The provider adds its own bindings for the lifecycle's states, so it gets the whole
    // container.
    StatesProvider<CampaignLifecycleState>::Install(container);
    container.Bind<CampaignMachineRegistry>();
    container.Bind<CampaignResetHandover>();
    // Resetting, scheduling and retrying have to run even if no other service asks for them, hence
    // AtStart on all three.
    container.Bind<CampaignReset>().AtStart();
    container.Bind<CampaignScheduling>().AtStart();
    container.Bind<CampaignRetry>().AtStart();
    container.Bind<CampaignLifecycles, ICampaignLifecycles>();
}

// Goes into a farm's container, so that progress and live campaigns end with their farm and aren't
// carried into the next.
void CampaignContentMainInstaller::InstallBindings(Kiln::Container& container) const {
    // These start after a waiting configuration is applied, and before any offer looks for its campaign.
    container.Bind<CampaignProgressStore>();
    // The number is kept in the class, where other code can refer to it when it has to start
    // earlier or later.
    container.Bind<CampaignPackageProgressSync>().AtStart().Order(
        CampaignPackageProgressSync::ExecutionOrder);
    // Keep this number within the span described above. If it started too early, the list could
    // come from the old configuration, and if too late, offers would look for campaigns that
    // aren't there yet.
    container.Bind<LiveCampaigns, ILiveCampaigns>().AtStart().Order(-998);
}

} // namespace Quorvel::Tillwick
