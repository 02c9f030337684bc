#include "Quorvel.Kestrun/local/CampaignCalendar.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/json/JsonTable.h"

#include <filesystem>

namespace Quorvel::Kestrun::Local {

using Kiln::DateTime;
using Kiln::Json;
using Kiln::TimeSpan;

namespace {

// Adds an entry of the file each time that it touches the span.
void AddTimes(const Json& entry, DateTime from, DateTime until, std::vector<EventData>& campaigns) {
    auto campaign = Kiln::FromJson<EventData>(entry);
    if (campaign.EndAt < campaign.StartAt) throw Kiln::FormatError("It ends before it begins.");
    const Json* every = entry.Find("every");
    if (every && every->Integer() < 1) throw Kiln::FormatError("\"every\" is no number of days.");

    const std::string id = campaign.CampaignId;
    while (campaign.StartAt < until) {
        if (every) campaign.CampaignId = id + "-" + campaign.StartAt.ToString("yyyy-MM-dd");
        if (campaign.EndAt >= from) campaigns.push_back(campaign);
        if (!every) return;
        const TimeSpan period(every->Integer() * Kiln::ticksPerDay);
        campaign.StartAt = campaign.StartAt + period;
        campaign.EndAt = campaign.EndAt + period;
    }
}

} // namespace

std::vector<EventData> CampaignCalendar::ReadMonth(DateTime now) const {
    const std::string shipped = Kiln::ApplicationFacts::Current().assetsPath + "/Kestrun/campaigns.json";
    const std::string& file = std::filesystem::exists(_file) ? _file : shipped;
    if (!std::filesystem::exists(file)) return {};

    const DateTime month(now.Year(), now.Month(), 1, Kiln::DateTimeKind::Utc);
    const DateTime nextMonth = month + TimeSpan::FromDays(now.DaysInMonth());
    std::vector<EventData> campaigns;
    const Json entries = Json::Parse(Kiln::ReadFile(file));
    for (const Json& entry : entries.Items())
        Kiln::RunSafely("A campaign in " + file, [&] { AddTimes(entry, month, nextMonth, campaigns); });
    return campaigns;
}

EventsResponse CampaignCalendar::Answer(DateTime now, const std::string& knownSignature) const {
    const auto campaigns = ReadMonth(now);
    const auto signature = std::to_string(std::hash<std::string>()(Kiln::ToJson(campaigns).Print()));
    if (signature == knownSignature) return {.ContentUnchanged = true};

    std::vector<EventData> active, upcoming;
    for (const auto& campaign : campaigns)
        (campaign.StartAt <= now ? active : upcoming).push_back(campaign);
    return {.ContentSignature = signature,
            .CampaignSelectionSignature = signature,
            .ActiveEvents = active,
            .UpcomingEvents = upcoming,
            .SegmentIds = std::vector<std::string>{"everybody"}};
}

} // namespace Quorvel::Kestrun::Local
