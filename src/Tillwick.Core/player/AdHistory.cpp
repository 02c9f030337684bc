#include "Tillwick.Core/player/AdHistory.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/NumberText.h"
#include "Kiln/base/TimeSpan.h"
#include "Tillwick.Core/data/JSONExtracting.h"
#include "Tillwick.Core/data/ToEnum.h"

namespace Quorvel {

using Kiln::JsonObject;

std::int64_t AdHistory::OldestThatCounts(std::int64_t nowTicks) { return nowTicks - Kiln::ticksPerDay; }

JsonObject AdHistory::AdHistoryToJSON(const Collection& ads, std::int64_t nowTicks) {
    JsonObject list(JsonObject::Type::ARRAY);
    for (const auto& ad : ads) {
        if (ad->time < OldestThatCounts(nowTicks)) continue;
        JsonObject entry(JsonObject::Type::OBJECT);
        entry.AddField("Time", std::to_string(ad->time));
        entry.AddField("Placement", Kiln::EnumText(ad->placement));
        list.Add(std::move(entry));
    }
    return list;
}

std::vector<std::shared_ptr<AdHistory>> AdHistory::JSONToAdHistories(const JsonObject& json) {
    std::vector<std::shared_ptr<AdHistory>> ads;
    for (const auto& entry : json.Items()) {
        const auto time = JSONExtracting::asCustom(
            entry, "Time", [](const JsonObject& text) { return Kiln::Parse<std::int64_t>(text.Text()); },
            [] { return std::int64_t(0); });
        const auto placement =
            ParsePlacement(JSONExtracting::asString(entry, "Placement", [] { return "none"; }));
        ads.push_back(std::make_shared<AdHistory>(time, placement));
    }
    return ads;
}

AdPlacement AdHistory::ParsePlacement(std::string_view name) {
    return RXExt::FindEnum<AdPlacement>(name).value_or(AdPlacement::none);
}

} // namespace Quorvel
