#pragma once

#include "Quorvel.Kestrun/PlayerAttribute.h"

#include <memory>
#include <string>

namespace Quorvel::Kestrun {

// The services that a game may do without, as flags.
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

// How a game wants the SDK.
struct KestrunSettings {
    std::string DataPath; // the folder for the SDK's files
    // How long a session may wait for the network when it should have been renewed; negative: for ever.
    int OfflineGracePeriodDurationMs = 0;
    std::shared_ptr<const ISegmentationAttributeProvider> SegmentationAttributeProvider;
    KestrunServices EnabledServices = KestrunServices::None;
    int ProcessAnalyticsQueueIntervalSeconds = 0;
    bool IsProductionBuild = false; // the environment "prod" on the production host, whatever else is set
    bool EnableAnalyticsDiagnostics = false;
    bool ForceHttpOnlyAnalytics = false;
    bool Verbose = false;
    std::string ProductionServerUrl; // the bare host

    // Whether all of these flags are set.
    bool IsServiceEnabled(KestrunServices service) const {
        return (static_cast<int>(EnabledServices) & static_cast<int>(service)) == static_cast<int>(service);
    }
};

} // namespace Quorvel::Kestrun
