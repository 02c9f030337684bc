/*
 * Registers the SDK and the services around it in the container. The SDK is built by CreateSdk,
 * which gathers its settings, HTTP client and storage from the container and connects two
 * callbacks: LogEvent for log entries and KestrunSessionEvents for special events. The config API
 * is not built separately but taken from the SDK.
 */
#include "Tillwick.Game/cloud/KestrunInstaller.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/PreferencesStore.h"
#include "Kiln/http/HttpClient.h"
#include "Quorvel.Kestrun/KestrunSDK.h"
#include "Quorvel.Kestrun/api/IConfigApi.h"
#include "Quorvel.Kestrun/local/ServerAddress.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/cloud/login/KestrunConnectionCheckService.h"
#include "Tillwick.Game/cloud/login/KestrunService.h"
#include "Tillwick.Game/cloud/login/KestrunSessionEvents.h"
#include "Tillwick.Game/cloud/login/SegmentationAttributes.h"
#include "Tillwick.Game/cloud/sync/KestrunCloudProgressService.h"

namespace Quorvel::Tillwick {

using Kestrun::KestrunSDK;

namespace {

// Logs the SDK's warnings and errors. Its other entries only help its own developers.
void LogEvent(const Kestrun::LogEventArgs& entry) {
    using enum Kestrun::LoggerService::LogLevel;
    const std::string tag = std::string(Consts::TagKestrun) + " ";
    // At most one of these conditions holds for an entry, and entries of other levels are dropped.
    if (entry.Level == Warning) Debug::LogWarning(tag + entry.Message);
    if (entry.Level == Error) Debug::LogError(tag + "Error: " + entry.Message);
    if (entry.Level == Exception)
        Debug::LogError(tag + "Exception: " + entry.Message + "\n" + Kiln::ErrorText(entry.ExtraData));
}

std::shared_ptr<KestrunSDK> CreateSdk(Kiln::Container& container) {
    // Supplies both the data path and the host, so the two belong to the same server.
    const Kestrun::Local::ServerAddress server(container.Get<Kiln::Settings>());
    return KestrunSDK::Initialize(
        {.DataPath = server.DataPath(),
         .OfflineGracePeriodDurationMs = Consts::KestrunOfflineGracePeriodMs,
         .SegmentationAttributeProvider = container.Share<SegmentationAttributes>(),
         .ProcessAnalyticsQueueIntervalSeconds = Consts::KestrunAnalyticsQueueIntervalSec,
         .IsProductionBuild = Consts::KestrunIsProductionBuild,
         .ProductionServerUrl = server.Host},
        {container.Get<Kiln::HttpClient>(), container.Get<Kiln::PreferencesStore>(),
         Kiln::SettingsFolder() + "/token-key"},
        LogEvent, [events = container.Share<KestrunSessionEvents>()](Kestrun::SpecialEventType event) {
            // The lambda owns a share of the handler, which therefore lives at least as long as
            // the callback.
            events->HandleSpecialEvent(event);
        });
}

} // namespace

void KestrunInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<KestrunSessionEvents>();
    container.Bind<SegmentationAttributes>();
    // Bound as a function, because the SDK needs a set of options and callbacks that are put
    // together from other services.
    container.Bind<KestrunSDK>(CreateSdk);
    container.Bind<Kestrun::IConfigApi>([](Kiln::Container& services) {
        const auto sdk = services.Share<KestrunSDK>();
        // This pointer refers to the API but shares ownership of the SDK. Whoever holds the API
        // thus keeps the whole SDK alive, and the API is never deleted on its own.
        return std::shared_ptr<Kestrun::IConfigApi>(sdk, sdk->ConfigApi.get());
    });
    container.Bind<NetworkErrorSignal>();
    // Bound to the interface that ServerTimeSyncRetry uses to learn when the connection returns.
    container.Bind<KestrunConnectionCheckService, IConnectionCheckService>().AtStart();
    container.Bind<KestrunService, ICloudAuthService>();
    container.Bind<KestrunCloudProgressService>();
}

} // namespace Quorvel::Tillwick
