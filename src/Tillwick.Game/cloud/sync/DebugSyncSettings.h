#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

// What testers have changed about syncs. Only games with a debug menu have it.
struct DebugSyncSettings {
    const Kiln::Property<bool> IsIgnoreForcedByServer;   // the player is asked about copies that he must take
    const Kiln::Property<bool> IsIgnoreTriggersCooldown; // no sync comes too soon after the last one
};

} // namespace Quorvel::Tillwick
