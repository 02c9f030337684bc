/*
 * Compares a cloud save's version with the supported one; true tells the caller not to use the
 * save.
 */
#include "Tillwick.Game/cloud/sync/CloudSaveVersionGuard.h"

#include "Tillwick.Core/Consts.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/save/SaveFileVersionCheck.h"

#include <utility>

namespace Quorvel::Tillwick {

bool CloudSaveVersionGuard::TryRefuse(const std::string& cloudJson, const char* path) {
    const auto version = SaveFileVersionCheck::TryReadTopLevelSaveFileVersion(cloudJson);
    // A save whose version can't be read isn't refused here.
    if (!version || !SaveFileVersionCheck::IsNewerThanSupported(*version)) return false;
    // Later refusals still return true, but without a second log entry or dialog.
    if (std::exchange(_refusalReported, true)) return true;
    Debug::LogErrorFormat("{0} Cloud save v{1} is newer than supported v{2} — refused at {3}",
                          Consts::TagSync, *version, GameSettings::SAVE_FILE_VERSION, path);
    _updates.ShowForceUpdateDialog();
    return true;
}

} // namespace Quorvel::Tillwick
