/*
 * Builds one JSON line for each partner call and appends it to the report file, so that all
 * partners share one log in the order of their calls.
 */
#include "Tillwick.Analytics/local/PartnerReports.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/engine/Engine.h"
#include "Tillwick.Core/log/Debug.h"

namespace Quorvel::Tillwick {

PartnerReports::PartnerReports() : _file(Kiln::ApplicationFacts::Current().dataPath + "/reports.jsonl") {}

void PartnerReports::Write(std::string_view partner, std::string_view call, const Kiln::Json& parameters) {
    const auto time = Kiln::Engine::Current().clock.UtcNow().ToString("yyyy-MM-dd HH:mm:ss");
    auto line = Kiln::Json::Object({{"time", time}, {"partner", partner}, {"call", call}});
    // Calls without parameters get no such field, while a false is still written.
    if (!parameters.Is(Kiln::Json::Kind::Null)) line.Add("parameters", parameters);
    try {
        _file.WriteLine(line.Print());
        _file.Flush();
    } catch (const std::exception& error) {
        // Only the first failure is logged, since a full disk, for example, would otherwise fill
        // the log with one error for each call.
        if (!std::exchange(_failed, true)) Debug::LogException(error);
    }
}

} // namespace Quorvel::Tillwick
