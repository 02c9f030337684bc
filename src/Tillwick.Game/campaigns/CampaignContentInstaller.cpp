#include "Tillwick.Game/campaigns/CampaignContentInstaller.h"

#include "ORBSDK.ContentManagement/ContentManagementInstaller.h"
#include "ORBSDK.ContentManagement/bundles/ManifestLoadService.h"
#include "ORBSDK.ContentManagement/bundles/ManifestTokensService.h"
#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"
#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Core/scene/SceneServiceProvider.h"
#include "Tillwick.Game/campaigns/CampaignFactory.h"
#include "Tillwick.Game/campaigns/MilestoneEventConfig.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignMachineRegistry.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignScheduling.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignTypeRegistration.h"
#include "Tillwick.Game/campaigns/lifecycle/LiveCampaigns.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/campaigns/skins/BundlePriorityParser.h"
#include "Tillwick.Game/campaigns/skins/CampaignDefaultSkinConfig.h"
#include "Tillwick.Game/campaigns/skins/CampaignTypeTokens.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"
#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

void CampaignContentInstaller::InstallBindings(Kiln::Container& container) const {
    container.Install(ContentManagementInstaller(BundlePriorityParser::ParseSettings()));
    container.BindInstance(std::make_shared<CampaignDefaultSkinConfig>(CampaignDefaultSkinConfig::Parse()));
    container.Bind<CampaignDefaultBundleKeys, IDefaultBundleKeys>();
    container.Bind<CampaignSharedBundleKeys, ISharedBundleKeys>();
    using Milestones = CampaignFactory<MilestoneEventConfig>;
    container.BindInstance<Milestones, ICampaignFactory>(std::make_shared<Milestones>("milestoneEvent"));
    container.Bind<CampaignTypeTokens>();
    container.Bind<CampaignSkinResolver>();
    container.Bind<CampaignMachineRegistry, ICampaignLifecycles>();
    container.Bind<CampaignScheduling>().AtStart();
}

void CampaignContentMainInstaller::InstallBindings(Kiln::Container& container) const {
    // When a waiting configuration has been applied, and before any offer looks for its campaign.
    container.Bind<CampaignProgressStore>().AtStart().Order(-999);
    container.Bind<LiveCampaigns, ILiveCampaigns>().AtStart().Order(-998);
}

} // namespace Quorvel::Tillwick
