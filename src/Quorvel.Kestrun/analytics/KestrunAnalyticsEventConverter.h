#pragma once

#include "Quorvel.Kestrun/api/KestrunAnalyticsEvent.h"

#include <optional>
#include <string>
#include <string_view>

// How events are stored until they are sent: as compact JSON.
namespace Quorvel::Kestrun::KestrunAnalyticsEventConverter {

// The member by which the diagnostics know an event again.
inline constexpr std::string_view DiagnosticIdKey = "_kestrunDiagnosticEventId";

// Without an id the member is left out.
std::string Serialize(const KestrunAnalyticsEvent& event, const std::string& diagnosticId);
KestrunAnalyticsEvent Deserialize(const std::string& stored);
// Nothing for the event of another player, nor for one that can't be read: neither can ever be sent.
std::optional<KestrunAnalyticsEvent> DeserializeFor(const std::string& playerId, const std::string& stored);

} // namespace Quorvel::Kestrun::KestrunAnalyticsEventConverter
