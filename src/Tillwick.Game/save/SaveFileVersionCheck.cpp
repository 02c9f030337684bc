/*
 * Finds the version number in a save and compares it with the one this game supports. Both text
 * functions parse through ReadVersion, differing only in depth, and then share VersionOf. Text
 * that can't be parsed gives the same empty result as a save without a version.
 */
#include "Tillwick.Game/save/SaveFileVersionCheck.h"

#include "Kiln/base/NumberText.h"
#include "Kiln/json/Json.h"
#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Game/config/GameSettings.h"

#include <cmath>

namespace Quorvel::Tillwick {

namespace {

std::optional<std::int64_t> ReadVersion(std::string_view json, int depth) {
    try {
        return SaveFileVersionCheck::VersionOf(Kiln::Json::ParseSave(json, depth));
    } catch (const std::exception&) {
        // Not a save, so it has no version.
    }
    return std::nullopt;
}

} // namespace

// Rounds up, because half a version more means a newer one.
std::optional<std::int64_t> SaveFileVersionCheck::VersionOf(const Kiln::Json& save) {
    const auto* version = save.Find(SaveFileVersionKey);
    if (!version) return std::nullopt;
    if (version->Is(Kiln::Json::Kind::Integer)) return version->Integer();
    // A text such as "7" counts as a number; other text gives no version.
    const auto number = version->IsNumber() ? version->Number() : Kiln::TryParse<double>(version->Text());
    if (!number) return std::nullopt;
    // For example, 4.5 becomes 5, which is newer than 4.
    return BigDouble(std::ceil(*number)).ToLong();
}

std::optional<std::int64_t> SaveFileVersionCheck::TryReadSaveFileVersion(std::string_view json) {
    return ReadVersion(json, Kiln::Json::unlimitedDepth);
}

std::optional<std::int64_t> SaveFileVersionCheck::TryReadTopLevelSaveFileVersion(std::string_view json) {
    return ReadVersion(json, Kiln::Json::topLevelOnly);
}

bool SaveFileVersionCheck::IsNewerThanSupported(std::int64_t version) {
    // An equal version is still supported.
    return version > GameSettings::SAVE_FILE_VERSION;
}

} // namespace Quorvel::Tillwick
