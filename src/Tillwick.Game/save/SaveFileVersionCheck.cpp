#include "Tillwick.Game/save/SaveFileVersionCheck.h"

#include "Kiln/json/JSONObject.h"
#include "Tillwick.Game/config/GameSettings.h"

namespace Quorvel::Tillwick {

std::optional<std::int64_t> SaveFileVersionCheck::TryReadTopLevelSaveFileVersion(std::string_view json) {
    try {
        const auto save = Kiln::JSONObject::Parse(json, Kiln::JSONObject::topLevelOnly);
        const auto* version = save.Find(SaveFileVersionKey);
        if (version && version->IsInteger()) return version->Integer();
    } catch (const std::exception&) {
        // No save at all: it names no version.
    }
    return std::nullopt;
}

bool SaveFileVersionCheck::IsNewerThanSupported(std::int64_t version) {
    return version > GameSettings::SAVE_FILE_VERSION;
}

} // namespace Quorvel::Tillwick
