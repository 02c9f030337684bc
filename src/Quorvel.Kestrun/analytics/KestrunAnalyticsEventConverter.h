#pragma once

#include "Quorvel.Kestrun/api/KestrunAnalyticsEvent.h"

#include <optional>
#include <string>
#include <string_view>

// Converts analytics events to the compact JSON in which they are stored, and back.
namespace Quorvel::Kestrun::KestrunAnalyticsEventConverter {

// The JSON member with the id that the diagnostics gave the event.
inline constexpr std::string_view DiagnosticIdKey = "_kestrunDiagnosticEventId";

// Leaves the id out if it is empty.
std::string Serialize(const KestrunAnalyticsEvent& event, const std::string& diagnosticId);
KestrunAnalyticsEvent Deserialize(const std::string& stored);
// Returns nothing for an event of another player or one that can't be read, because neither can be sent.
std::optional<KestrunAnalyticsEvent> DeserializeFor(const std::string& playerId, const std::string& stored);

} // namespace Quorvel::Kestrun::KestrunAnalyticsEventConverter
