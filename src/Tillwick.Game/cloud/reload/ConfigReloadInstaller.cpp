/*
 * Registers the services that load the farm anew for changed campaigns, together with those that
 * tell whether this is possible now.
 */
#include "Tillwick.Game/cloud/reload/ConfigReloadInstaller.h"

#include "Tillwick.Game/cloud/config/ConfigRefreshCoordinator.h"
#include "Tillwick.Game/cloud/config/ConfigsRunner.h"
#include "Tillwick.Game/cloud/config/ConfigsSettingsManager.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/cloud/login/ILoginManager.h"
#include "Tillwick.Game/cloud/login/KestrunSessionEvents.h"
#include "Tillwick.Game/cloud/reload/ConfigReloader.h"
#include "Tillwick.Game/cloud/reload/ReloadBlockers.h"
#include "Tillwick.Game/cloud/reload/ReloadSafeState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/MenuSlot.h"

namespace Quorvel::Tillwick {

void ConfigReloadInstaller::InstallBindings(Kiln::Container& container) const {
    // Holds a count of leases, so those who acquire one and those who watch AnyBusy must share the
    // same instance. With two leases, ending one still leaves it busy.
    container.Bind<ReloadBlockers>();
    container.Bind<ReloadSafeState>();
    // This and the coordinator are bound to run from the start, unlike the two helpers above.
    container.Bind<ConfigReloader>().AtStart();
    container.Bind<ConfigRefreshCoordinator>().AtStart();
}

} // namespace Quorvel::Tillwick
