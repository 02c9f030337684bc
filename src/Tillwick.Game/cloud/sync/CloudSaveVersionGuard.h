#pragma once

#include "Tillwick.Game/config/IAppUpdateService.h"

#include <string>

namespace Quorvel::Tillwick {

// Where a save from the cloud was checked, for the log.
namespace VersionGuardPath {
inline constexpr const char* FirstLaunchRestore = "FirstLaunchRestore";
inline constexpr const char* PendingConflict = "PendingConflict";
inline constexpr const char* ServerForcedApply = "ServerForcedApply";
inline constexpr const char* ChooseCloud = "ChooseCloud";
} // namespace VersionGuardPath

// Refuses progress from the cloud that a newer version of the game has written, and asks for the update.
class CloudSaveVersionGuard {
public:
    explicit CloudSaveVersionGuard(IAppUpdateService& updates) : _updates(updates) {}
    bool TryRefuse(const std::string& cloudJson, const char* path);

private:
    IAppUpdateService& _updates;
    bool _refusalReported = false; // the player is asked only once to update
};

} // namespace Quorvel::Tillwick
