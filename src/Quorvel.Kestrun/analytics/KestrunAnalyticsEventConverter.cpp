#include "Quorvel.Kestrun/analytics/KestrunAnalyticsEventConverter.h"

#include "Kiln/json/JsonTable.h"

namespace Quorvel::Kestrun {

std::string KestrunAnalyticsEventConverter::Serialize(const KestrunAnalyticsEvent& event,
                                                      const std::string& diagnosticId) {
    Kiln::Json json = Kiln::ToJson(event);
    if (!diagnosticId.empty()) json.Add(std::string(DiagnosticIdKey), diagnosticId);
    return json.Print(false);
}

KestrunAnalyticsEvent KestrunAnalyticsEventConverter::Deserialize(const std::string& stored) {
    return Kiln::FromJson<KestrunAnalyticsEvent>(Kiln::Json::Parse(stored));
}

std::optional<KestrunAnalyticsEvent>
KestrunAnalyticsEventConverter::DeserializeFor(const std::string& playerId, const std::string& stored) {
    try {
        const auto event = Deserialize(stored);
        return event.PlayerId == playerId ? std::optional(event) : std::nullopt;
    } catch (const Kiln::FormatError&) {
        return std::nullopt;
    }
}

} // namespace Quorvel::Kestrun
