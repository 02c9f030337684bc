#pragma once

#include "Kiln/engine/Engine.h"
#include "Tillwick.Analytics/ICrashlyticsAdapter.h"

namespace Quorvel::Tillwick {

// Tells the crash reports which scene is shown. Each scene makes one.
class CrashReportMetadataService {
public:
    explicit CrashReportMetadataService(ICrashlyticsAdapter& crashes) {
        crashes.SetCustomKey("BuildType", "Production");
        crashes.SetCustomKey("Scene", Kiln::Engine::Current().scenes.Name());
    }
};

} // namespace Quorvel::Tillwick
