/*
 * Keeps the record of a survey's displays and converts all records to and from the save. Changes
 * return a new history and leave the old one as it was, so the caller has to store the result.
 * Reading checks each entry by itself, so one bad entry doesn't cost the player the others.
 */
#include "Tillwick.Game/engagement/survey/SurveyHistory.h"

#include "Kiln/base/Format.h"
#include "Tillwick.Core/data/JSONConverter.h"
#include "Tillwick.Core/log/Debug.h"

#include <limits>
#include <optional>

namespace Quorvel::Tillwick {

using Kiln::Json;

const SurveyHistory SurveyHistory::Empty;

SurveyHistory SurveyHistory::WithExposureCommitted(Kiln::DateTime now) const {
    // Only the first display sets the time, since the delay counts from there. Displays at ticks
    // 500 and 900 give a count of 1 and then 2, both with 500.
    return {DisplayCount + 1, DisplayCount == 0 ? now.Ticks() : FirstDisplayUtcTicks, LinkClicked};
}

SurveyHistory SurveyHistory::WithLinkClicked() const { return {DisplayCount, FirstDisplayUtcTicks, true}; }

namespace {

// Reads a whole number from 0 to the limit. Returns 0 if it is missing, and nothing if it is invalid.
std::optional<std::int64_t> ReadCount(const Json& json, const char* name, std::int64_t limit) {
    const auto* value = json.Find(name);
    if (!value) return 0;
    // The limit is checked before any conversion, so the display count is known to fit into 32
    // bits when ReadHistory narrows it.
    if (!value->Is(Json::Kind::Integer) || value->Integer() < 0 || value->Integer() > limit)
        return std::nullopt;
    return value->Integer();
}

std::optional<SurveyHistory> ReadHistory(const Json& json) {
    if (!json.Is(Json::Kind::Object)) return std::nullopt;
    const auto count = ReadCount(json, "DisplayCount", std::numeric_limits<std::int32_t>::max());
    const auto ticks = ReadCount(json, "FirstDisplayUtcTicks", Kiln::DateTime::maxTicks);
    const auto* clicked = json.Find("LinkClicked");
    // One invalid field rejects the whole entry, so valid and made-up values are never mixed.
    // Missing fields are fine and read as 0 or false.
    if (!count || !ticks || (clicked && !clicked->Is(Json::Kind::Boolean))) return std::nullopt;
    return SurveyHistory{static_cast<std::int32_t>(*count), *ticks, clicked && clicked->Boolean()};
}

} // namespace

Json SurveyHistoryJson::ToJSON(const Histories& histories) {
    Json json(Json::Kind::Object);
    for (const auto& [id, history] : histories) {
        // An entry with null is left out, and reads later as a survey without history.
        if (!history) continue;
        json.Add(id, Json::Object({{"DisplayCount", history->DisplayCount},
                                   {"FirstDisplayUtcTicks", history->FirstDisplayUtcTicks},
                                   {"LinkClicked", history->LinkClicked}}));
    }
    return json;
}

SurveyHistoryJson::Histories SurveyHistoryJson::FromJSON(const Json* json) {
    Histories histories;
    // A save without this part gives no histories.
    if (!json) return histories;
    for (const auto& [id, value] : json->Members()) {
        // If an id occurs twice, the first entry counts.
        if (histories.Find(id)) continue;
        auto history = ReadHistory(value);
        if (!history)
            Debug::LogWarning(
                Kiln::Format("[Survey] unreadable survey history entry of type {0}, using empty history",
                             JSONConverter::TypeName(value.GetKind())));
        // The empty history is stored under the id, so for the limits this survey counts as never
        // shown.
        histories.Set(id, std::make_shared<SurveyHistory>(history.value_or(SurveyHistory::Empty)));
    }
    return histories;
}

} // namespace Quorvel::Tillwick
