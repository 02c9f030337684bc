#pragma once

#include "Kiln/base/TimeSpan.h"
#include "Quorvel.Kestrun/api/ConfigRecords.h"

#include <optional>
#include <string>

namespace Quorvel::Tillwick {

// Checks what every campaign with an offer needs: an id that a save can hold, and an end. Factories call it
// in CheckEnvelope.
struct OfferEnvelope {
    static constexpr double LongestDays = 31; // default limit for a campaign's duration

    // Raises a ConfigParsingException that begins with the offer's tag.
    static void Check(const Kestrun::EventData& event, const std::string& tag,
                      std::optional<Kiln::TimeSpan> longest = Kiln::TimeSpan::FromDays(LongestDays));
    // Returns why a save can't hold this id, or nullopt if it can.
    static std::optional<std::string> FindIdViolation(const std::string& id);
    // Checks only the id, for campaigns that may have no end.
    static void CheckId(const Kestrun::EventData& event, const std::string& tag);
};

} // namespace Quorvel::Tillwick
