#pragma once

#include "Quorvel.Kestrun/PlayerAttribute.h"

#include <memory>
#include <string>

namespace Quorvel::Kestrun {

// Optional services, as flags.
enum class KestrunServices {
    None = 0,
    Websocket = 1,
    Analytics = 2, // needs the websocket
    ExternalLogin = 4,
    Config = 8,
    Survey = 16,
    All = 31
};
constexpr KestrunServices operator|(KestrunServices a, KestrunServices b) {
    return static_cast<KestrunServices>(static_cast<int>(a) | static_cast<int>(b));
}

// The game's configuration of the SDK.
struct KestrunSettings {
    std::string DataPath; // the folder for the SDK's files
    // How long an expired session waits for the network. Negative means for ever.
    int OfflineGracePeriodDurationMs = 0;
    std::shared_ptr<const ISegmentationAttributeProvider> SegmentationAttributeProvider;
    KestrunServices EnabledServices = KestrunServices::None;
    int ProcessAnalyticsQueueIntervalSeconds = 0;
    bool IsProductionBuild = false; // always uses the environment "prod" and the production host
    bool EnableAnalyticsDiagnostics = false;
    bool ForceHttpOnlyAnalytics = false;
    bool Verbose = false;
    std::string ProductionServerUrl; // the host without a scheme

    // Whether all of these flags are set.
    bool IsServiceEnabled(KestrunServices service) const {
        return (static_cast<int>(EnabledServices) & static_cast<int>(service)) == static_cast<int>(service);
    }
};

} // namespace Quorvel::Kestrun
