#pragma once

#include "Kiln/engine/Engine.h"
#include "Tillwick.Analytics/ICrashlyticsAdapter.h"

namespace Quorvel::Tillwick {

// Adds the current scene to the crash reports. Each scene makes a new one.
class CrashReportMetadataService {
public:
    explicit CrashReportMetadataService(ICrashlyticsAdapter& crashes) {
        crashes.SetCustomKey("BuildType", "Production");
        crashes.SetCustomKey("Scene", Kiln::Engine::Current().scenes.Name());
    }
};

} // namespace Quorvel::Tillwick
