#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/base/NumberText.h"
#include "Tillwick.Core/data/IPlayerPrefs.h"

#include <optional>

// Dates in the preferences, saved as ticks.
namespace Quorvel::Tillwick::SavedInstants {

// Returns nothing if the date is missing or invalid.
inline std::optional<Kiln::DateTime> Get(const IPlayerPrefs& prefs, const std::string& key) {
    const auto ticks = Kiln::TryParse<std::int64_t>(prefs.GetString(key, ""));
    if (!ticks || *ticks <= 0 || *ticks > Kiln::DateTime::maxTicks) return std::nullopt;
    return Kiln::DateTime(*ticks, Kiln::DateTimeKind::Utc);
}

inline void Set(IPlayerPrefs& prefs, const std::string& key, Kiln::DateTime instant) {
    prefs.SetString(key, std::to_string(instant.Ticks()));
}

} // namespace Quorvel::Tillwick::SavedInstants
