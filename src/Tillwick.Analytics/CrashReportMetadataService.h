#pragma once

#include "Kiln/engine/Engine.h"
#include "Tillwick.Analytics/ICrashlyticsAdapter.h"

namespace Quorvel::Tillwick {

// Adds the name of the current scene to crash reports. Each scene has a service of its own, which sets the
// name.
class CrashReportMetadataService {
public:
    explicit CrashReportMetadataService(ICrashlyticsAdapter& crashes) {
        crashes.SetCustomKey("BuildType", "Production");
        crashes.SetCustomKey("Scene", Kiln::Engine::Current().scenes.Name());
    }
};

} // namespace Quorvel::Tillwick
