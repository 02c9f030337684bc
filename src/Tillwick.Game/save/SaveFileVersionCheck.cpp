#include "Tillwick.Game/save/SaveFileVersionCheck.h"

#include "Kiln/json/JSONObject.h"
#include "Tillwick.Game/config/GameSettings.h"

namespace Quorvel::Tillwick {

namespace {

std::optional<std::int64_t> ReadVersion(std::string_view json, int depth) {
    try {
        const auto save = Kiln::JSONObject::Parse(json, depth);
        const auto* version = save.Find(SaveFileVersionCheck::SaveFileVersionKey);
        if (version && version->IsInteger()) return version->Integer();
    } catch (const std::exception&) {
        // No save at all: it names no version.
    }
    return std::nullopt;
}

} // namespace

std::optional<std::int64_t> SaveFileVersionCheck::TryReadSaveFileVersion(std::string_view json) {
    return ReadVersion(json, Kiln::JSONObject::unlimitedDepth);
}

std::optional<std::int64_t> SaveFileVersionCheck::TryReadTopLevelSaveFileVersion(std::string_view json) {
    return ReadVersion(json, Kiln::JSONObject::topLevelOnly);
}

bool SaveFileVersionCheck::IsNewerThanSupported(std::int64_t version) {
    return version > GameSettings::SAVE_FILE_VERSION;
}

} // namespace Quorvel::Tillwick
