#pragma once

#include "Kiln/base/TimeSpan.h"
#include "Quorvel.Kestrun/api/ConfigRecords.h"

#include <optional>
#include <string>

namespace Quorvel::Tillwick {

// What all campaigns that bring an offer have in common, for the CheckEnvelope of their factories: an id that
// a save can hold, and an end.
struct OfferEnvelope {
    static constexpr double LongestDays = 31; // of an offer that isn't always there

    // Raises a ConfigParsingException that begins with the offer's tag.
    static void Check(const Kestrun::EventData& event, const std::string& tag,
                      std::optional<Kiln::TimeSpan> longest = Kiln::TimeSpan::FromDays(LongestDays));
    // What is wrong with an id that a save will hold, or nothing.
    static std::optional<std::string> FindIdViolation(const std::string& id);
    // For campaigns that may go on for ever.
    static void CheckId(const Kestrun::EventData& event, const std::string& tag);
};

} // namespace Quorvel::Tillwick
