/*
 * Converts watched ads to JSON and back. Writing leaves out ads that are too old to count, while
 * reading keeps whatever the list holds. Missing fields get defaults.
 */
#include "Tillwick.Core/player/AdHistory.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/NumberText.h"
#include "Kiln/base/TimeSpan.h"
#include "Tillwick.Core/data/JSONExtracting.h"
#include "Tillwick.Core/data/ToEnum.h"

namespace Quorvel {

using Kiln::Json;

std::int64_t AdHistory::OldestThatCounts(std::int64_t nowTicks) { return nowTicks - Kiln::ticksPerDay; }

Json AdHistory::AdHistoryToJSON(const Collection& ads, std::int64_t nowTicks) {
    Json list(Json::Kind::Array);
    for (const auto& ad : ads) {
        // An ad that is exactly a day old is still written.
        if (ad->time < OldestThatCounts(nowTicks)) continue;
        // As text the time keeps all its digits; a JSON number read as a double is exact only up
        // to 2^53.
        list.Add(
            Json::Object({{"Time", std::to_string(ad->time)}, {"Placement", Kiln::EnumText(ad->placement)}}));
    }
    return list;
}

std::vector<std::shared_ptr<AdHistory>> AdHistory::JSONToAdHistories(const Json& json) {
    std::vector<std::shared_ptr<AdHistory>> ads;
    for (const auto& entry : json.Items()) {
        // Once the clock is past its first day, the default 0 is too old to be saved again.
        const auto time = JSONExtracting::asCustom(
            entry, "Time", [](const Json& text) { return Kiln::Parse<std::int64_t>(text.Text()); },
            [] { return std::int64_t(0); });
        const auto placement =
            ParsePlacement(JSONExtracting::asString(entry, "Placement", [] { return "none"; }));
        ads.push_back(std::make_shared<AdHistory>(time, placement));
    }
    return ads;
}

AdPlacement AdHistory::ParsePlacement(std::string_view name) {
    // The default is named, because the zero value of the enum is any.
    return RXExt::FindEnum<AdPlacement>(name).value_or(AdPlacement::none);
}

} // namespace Quorvel
