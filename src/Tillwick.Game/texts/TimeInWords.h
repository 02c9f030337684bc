#pragma once

#include <cstdint>
#include <string>

namespace Quorvel::Tillwick {

class ILocalizationService;

// Returns a duration for use in a sentence, such as "3h 36min" or "12h": the largest unit and the next one,
// in the language's own abbreviations, always on one line. Counters use TextUtils instead.
std::string TimeInWords(const ILocalizationService& texts, std::int64_t seconds);

} // namespace Quorvel::Tillwick
