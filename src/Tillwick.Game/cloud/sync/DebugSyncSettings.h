#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

// Testers' settings for syncs. Only games with a debug menu have them.
struct DebugSyncSettings {
    Kiln::Property<bool> IsIgnoreForcedByServer;   // asks the player even if the server demands its copy
    Kiln::Property<bool> IsIgnoreTriggersCooldown; // syncs may follow each other without a pause
};

} // namespace Quorvel::Tillwick
