/*
 * Registers the services that fetch campaigns and settings and keep them current. IConfigProvider
 * and IConfigsSettingsManager are bound here to the versions with a backend; NoConfigs implements
 * the same two interfaces for a game without one.
 */
#include "Tillwick.Game/cloud/config/RemoteConfigInstaller.h"

#include "Quorvel.Kestrun/api/IConfigApi.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Core/player/IAccountManager.h"
#include "Tillwick.Game/cloud/config/CampaignRequestGate.h"
#include "Tillwick.Game/cloud/config/ConfigProvider.h"
#include "Tillwick.Game/cloud/config/ConfigsRunner.h"
#include "Tillwick.Game/cloud/config/ConfigsSettingsManager.h"
#include "Tillwick.Game/cloud/config/ForceUpdateRunner.h"
#include "Tillwick.Game/cloud/config/PlayerSegmentationTracker.h"
#include "Tillwick.Game/cloud/config/RemoteOverrideConfig.h"
#include "Tillwick.Game/cloud/login/IAppBootState.h"
#include "Tillwick.Game/cloud/login/SegmentationAttributes.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/config/StringCache.h"
#include "Tillwick.Game/save/BaseDataConverter.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

void RemoteConfigInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<CampaignRequestGate>();
    container.Bind<ConfigProvider, IConfigProvider>().AtStart();
    container.Bind<ConfigsSettingsManager, IConfigsSettingsManager>();
    container.Bind<ConfigsRunner>().AtStart();
    // Its constructor stores the attributes that the first login sends, so it can't wait until
    // something asks for it. The login manager, the sync manager and SegmentationAttributes that
    // it takes aren't bound here and must come from other bindings.
    container.Bind<PlayerSegmentationTracker>().AtStart();
    // This factory is registered for the framework id "overrideConfig".
    container.Bind<RemoteOverrideCampaignFactory, ICampaignFactory>();
    container.Bind<ForceUpdateRunner>().AtStart();
}

} // namespace Quorvel::Tillwick
