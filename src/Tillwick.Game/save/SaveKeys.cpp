/*
 * Converts single fields between a record and the JSON of a save, for the types that need more
 * than a plain copy. The writing functions use _target and the reading ones _source, and the
 * templates in the header choose the side by whether _source is set. Whole numbers pass through
 * Bounded when they are read but not when they are written, so a larger value shrinks once it has
 * been saved and loaded.
 */
#include "Tillwick.Game/save/SaveKeys.h"

#include "Kiln/base/DateTime.h"
#include "Kiln/base/NumberText.h"

#include <algorithm>
#include <limits>

namespace Quorvel::Tillwick {

using Kiln::Json;

// Limits a number from a save to half the range of its type, so that the game can add or subtract without
// overflow.
template <class Integer> static Integer Bounded(Integer value) {
    // For 32 bits the limit is 1073741823, so two values at the limit add up to 2147483646, which
    // still fits. The lower limit is its negative, so changing the sign is also possible.
    constexpr Integer most = std::numeric_limits<Integer>::max() / 2;
    return std::clamp(value, -most, most);
}

void SaveKeys::Write(const char* key, const BigDouble& value) { _target->Add(key, value.ToString()); }

// The date's kind isn't saved, so reading gives Utc whatever it was.
void SaveKeys::Write(const char* key, const Kiln::DateTime& value) { _target->Add(key, value.Ticks()); }

// Writes an empty list as an empty object, as older versions do. Reading accepts both.
Json SaveKeys::WriteTexts(const std::vector<std::string>& texts) {
    Json list(texts.empty() ? Json::Kind::Object : Json::Kind::Array);
    for (const auto& text : texts)
        list.Add(text);
    return list;
}

std::vector<std::string> SaveKeys::ReadTexts(const Json& list) {
    std::vector<std::string> texts;
    for (const auto& item : list.Items())
        texts.push_back(item.Text());
    return texts;
}

void SaveKeys::AdsWatched(AdHistory::Collection& ads, std::int64_t nowTicks) {
    // Custom calls this only when writing; reading doesn't use nowTicks.
    const auto toJSON = [=](const auto& list) { return AdHistory::AdHistoryToJSON(list, nowTicks); };
    Custom("AdsWatched", ads, toJSON, AdHistory::JSONToAdHistories);
}

bool SaveKeys::Read(const char* key, bool orDefault) const {
    return JSONExtracting::asBool(*_source, key, [=] { return orDefault; });
}

std::int32_t SaveKeys::Read(const char* key, std::int32_t orDefault) const {
    // The default is limited too: 2000000000 would come back as 1073741823.
    return Bounded(JSONExtracting::asInt(*_source, key, [=] { return orDefault; }));
}

std::int64_t SaveKeys::Read(const char* key, std::int64_t orDefault) const {
    return Bounded(JSONExtracting::asLong(*_source, key, [=] { return orDefault; }));
}

float SaveKeys::Read(const char* key, float orDefault) const {
    return JSONExtracting::asFloat(*_source, key, [=] { return orDefault; });
}

std::string SaveKeys::Read(const char* key, const std::string& orDefault) const {
    return JSONExtracting::asString(*_source, key, [&] { return orDefault; });
}

BigDouble SaveKeys::Read(const char* key, const BigDouble& orDefault) const {
    return JSONExtracting::asBigDouble(*_source, key, [&] { return orDefault; });
}

// Returns the default for ticks outside the calendar, and for values that aren't numbers.
Kiln::DateTime SaveKeys::Read(const char* key, const Kiln::DateTime& orDefault) const {
    return JSONExtracting::asCustom(
        *_source, key,
        [](const Json& ticks) { return Kiln::DateTime(ticks.Integer(), Kiln::DateTimeKind::Utc); },
        [&] { return orDefault; });
}

std::int32_t SaveKeys::ReadText(const char* key, std::int32_t orDefault) const {
    // Only the parsed number is limited here. The default is returned as it is, unlike in Read.
    return JSONExtracting::asCustom(
        *_source, key, [](const Json& text) { return Bounded(Kiln::Parse<std::int32_t>(text.Text())); },
        [=] { return orDefault; });
}

std::int64_t SaveKeys::ReadText(const char* key, std::int64_t orDefault) const {
    return JSONExtracting::asCustom(
        *_source, key, [](const Json& text) { return Bounded(Kiln::Parse<std::int64_t>(text.Text())); },
        [=] { return orDefault; });
}

} // namespace Quorvel::Tillwick
