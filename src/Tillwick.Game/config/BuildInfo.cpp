/*
 * Loads the build's description through a table that ties JSON names to private fields, and keeps
 * the build number from the first load for the rest of the run.
 */
#include "Tillwick.Game/config/BuildInfo.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/json/JsonTable.h"

#include <filesystem>

namespace Quorvel::Tillwick {

std::optional<BuildInfo> BuildInfo::Parse() {
    const std::string path = Kiln::ApplicationFacts::Current().assetsPath + "/build-info.json";
    if (!std::filesystem::exists(path)) return std::nullopt;
    try {
        return Kiln::FromJson<BuildInfo>(Kiln::Json::Parse(Kiln::ReadFile(path)));
    } catch (const Kiln::Error&) {
        // A broken file is logged and then looks like a missing one to the caller. Exceptions that
        // aren't a Kiln::Error still pass through.
        Kiln::LogError(path, std::current_exception());
        return std::nullopt;
    }
}

const Kiln::JsonTable<BuildInfo>& BuildInfo::JsonFields() {
    static const auto table = Kiln::JsonTable<BuildInfo>()
                                  .Field("addressablesHash", &BuildInfo::addressablesHash)
                                  .Field("buildHash", &BuildInfo::buildHash)
                                  .Field("environment", &BuildInfo::environment)
                                  .Field("buildNumber", &BuildInfo::buildNumber)
                                  .Field("branchName", &BuildInfo::branchName);
    return table;
}

std::int32_t BuildNumber::Number() {
    // Reads the file on the first call only. Without a usable file, the default BuildInfo supplies
    // the 0.
    static const std::int32_t number = BuildInfo::Parse().value_or(BuildInfo()).BuildNumber();
    return number;
}

} // namespace Quorvel::Tillwick
