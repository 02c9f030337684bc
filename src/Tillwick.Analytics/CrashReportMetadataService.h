#pragma once

#include "Kiln/engine/Engine.h"
#include "Tillwick.Analytics/ICrashlyticsAdapter.h"

namespace Quorvel::Tillwick {

// Writes the current scene's name into crash reports. Each scene creates this service anew, so the name stays
// right.
class CrashReportMetadataService {
public:
    explicit CrashReportMetadataService(ICrashlyticsAdapter& crashes) {
        crashes.SetCustomKey("BuildType", "Production");
        crashes.SetCustomKey("Scene", Kiln::Engine::Current().scenes.Name());
    }
};

} // namespace Quorvel::Tillwick
