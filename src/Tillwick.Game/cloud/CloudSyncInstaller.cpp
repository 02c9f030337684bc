/*
 * Registers the services for login and synchronisation in the container. The providers of the two
 * states come first, then the helpers, and then the managers and the reconciler that are marked
 * AtStart. Some services are also bound to an interface, so that their users needn't know the
 * class.
 */
#include "Tillwick.Game/cloud/CloudSyncInstaller.h"

#include "Tillwick.Game/cloud/login/AppBootState.h"
#include "Tillwick.Game/cloud/login/LoginManager.h"
#include "Tillwick.Game/cloud/sync/CloudCopyTaker.h"
#include "Tillwick.Game/cloud/sync/CloudReconciler.h"
#include "Tillwick.Game/cloud/sync/CloudSaveVersionGuard.h"
#include "Tillwick.Game/cloud/sync/DebugSyncSettings.h"
#include "Tillwick.Game/cloud/sync/KestrunCloudProgressService.h"
#include "Tillwick.Game/cloud/sync/KnownCopies.h"
#include "Tillwick.Game/cloud/sync/SyncManager.h"
#include "Tillwick.Game/cloud/sync/conflict/ServerForcedApplyService.h"

namespace Quorvel::Tillwick {

void CloudSyncInstaller::InstallBindings(Kiln::Container& container) const {
    StatesProvider<LoginState>::Install(container);
    StatesProvider<SyncState>::Install(container);
    container.Bind<AppBootState, IAppBootState>();
    container.Bind<CloudSaveVersionGuard>();
    container.Bind<KnownCopies>().AtStart(); // before SaveLoad reads another save, which resets IsFromBackup
    container.Bind<CloudCopyTaker>();
    container.Bind<ServerForcedApplyService>();
    // NoCloud and NoSync implement these two interfaces as well, so code that uses only the
    // interfaces works with either.
    container.Bind<LoginManager, ILoginManager>().AtStart();
    container.Bind<SyncManager, ISyncManager>().AtStart();
    container.Bind<CloudReconciler>().AtStart();
}

} // namespace Quorvel::Tillwick
