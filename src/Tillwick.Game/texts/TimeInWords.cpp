/*
 * Counts the largest unit that fits, then adds the next smaller one unless its count is zero.
 */
#include "Tillwick.Game/texts/TimeInWords.h"

#include "Tillwick.Game/texts/ILocalizationService.h"

#include <algorithm>

namespace Quorvel::Tillwick {

std::string TimeInWords(const ILocalizationService& texts, std::int64_t seconds) {
    struct Unit {
        const char* key;
        std::int64_t seconds;
    };
    static constexpr Unit units[] = {
        {"Time.Days", 86400}, {"Time.Hours", 3600}, {"Time.Minutes", 60}, {"Time.Seconds", 1}};
    const auto* last = std::end(units) - 1;
    // The search ends before seconds, so zero and negative input fall back to that unit and give
    // 0.
    const auto* unit = std::find_if(units, last, [&](const Unit& each) { return seconds >= each.seconds; });
    const auto count = std::max<std::int64_t>(seconds, 0) / unit->seconds;
    const std::string text = texts.Text(unit->key, {count});
    // 12960 seconds give 3 hours and 2160 / 60 = 36 minutes; 3659 give 1 hour alone, as the 59
    // seconds left are dropped.
    const auto rest = unit == last ? 0 : seconds % unit->seconds / (unit + 1)->seconds;
    return rest == 0 ? text : texts.Text("Time.Together", {text, texts.Text((unit + 1)->key, {rest})});
}

} // namespace Quorvel::Tillwick
