#pragma once

#include "Tillwick.Game/boot/IAppUpdateService.h"

#include <string>

namespace Quorvel::Tillwick {

// Refuses progress from the cloud that a newer version of the game has written, and asks for the update.
class CloudSaveVersionGuard {
public:
    explicit CloudSaveVersionGuard(IAppUpdateService& updates) : _updates(updates) {}
    bool TryRefuse(const std::string& cloudJson);

private:
    IAppUpdateService& _updates;
    bool _refusalReported = false; // the player is asked once
};

} // namespace Quorvel::Tillwick
