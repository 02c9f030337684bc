#pragma once

#include <cstdint>
#include <string>

namespace Quorvel::Tillwick {

class ILocalizationService;

// How long something lasts, for a sentence: its largest unit and the next one, in the language's own short
// words and always on one line: "3h 36min", "12h". Counters have the texts of TextUtils.
std::string TimeInWords(const ILocalizationService& texts, std::int64_t seconds);

} // namespace Quorvel::Tillwick
