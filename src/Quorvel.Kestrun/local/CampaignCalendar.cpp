/*
 * Turns a JSON list into the campaigns of one month, split into those that have started and those
 * to come. Answer asks ReadMonth, which reads the file anew each time through ReadEntries and
 * unrolls each entry into its occurrences. If the file isn't a valid list, ReadEntries takes the
 * copy of its last valid content, kept beside it as ".last", or else the shipped file. Nothing is
 * kept in memory between calls.
 */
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

// Adds a campaign for each occurrence of the entry that overlaps this period.
void AddOccurrences(const Json& entry, DateTime from, DateTime until, std::vector<EventData>& campaigns) {
    auto campaign = Kiln::FromJson<EventData>(entry);
    if (campaign.EndAt < campaign.StartAt) throw Kiln::FormatError("It ends before it begins.");
    const Json* every = entry.Find("every");
    // An "every" below 1 would never move the start forward, so the loop below wouldn't end.
    if (every && every->Integer() < 1) throw Kiln::FormatError("\"every\" isn't a number of days.");

    const std::string id = campaign.CampaignId;
    // For an entry from January 10 to 13 with "every" 14, February skips the occurrences of
    // January 10 and 24, which end before it, adds those of February 7 and 21, and stops at March
    // 7.
    while (campaign.StartAt < until) {
        if (every) campaign.CampaignId = id + "-" + campaign.StartAt.ToString("yyyy-MM-dd");
        if (campaign.EndAt >= from) campaigns.push_back(campaign);
        if (!every) return;
        const TimeSpan period(every->Integer() * Kiln::ticksPerDay);
        campaign.StartAt = campaign.StartAt + period;
        campaign.EndAt = campaign.EndAt + period;
    }
}

std::string ShippedFile() { return Kiln::ApplicationFacts::Current().assetsPath + "/Kestrun/campaigns.json"; }

// Returns no entries if the file is missing.
Json ReadFrom(const std::string& file) {
    if (!std::filesystem::exists(file)) return Json(Json::Kind::Array);
    Json entries = Json::Parse(Kiln::ReadFile(file));
    if (!entries.Is(Json::Kind::Array)) throw Kiln::FormatError("It isn't a list of campaigns.");
    return entries;
}

// Saves the entries for when the file can't be read, even after a restart. A failure is retried later.
void Keep(const Json& entries, const std::string& file) {
    const auto text = entries.Print();
    if (std::filesystem::exists(file) && Kiln::ReadFile(file) == text) return;
    try {
        Kiln::WriteFileWhole(file, text);
    } catch (const Kiln::IOError&) {
    }
}

} // namespace

Json CampaignCalendar::ReadEntries() const {
    // A deleted file leads back to the shipped campaigns, not to the ".last" copy.
    if (!std::filesystem::exists(_file)) return ReadFrom(ShippedFile());
    const std::string lastRead = _file + ".last";
    try {
        const Json entries = ReadFrom(_file);
        Keep(entries, lastRead);
        return entries;
    } catch (const Kiln::FormatError&) {
        Kiln::LogError(_file + " can't be read, so the campaigns stay as they were",
                       std::current_exception());
        return ReadFrom(std::filesystem::exists(lastRead) ? lastRead : ShippedFile());
    }
}

std::vector<EventData> CampaignCalendar::ReadMonth(DateTime now) const {
    const DateTime month(now.Year(), now.Month(), 1, Kiln::DateTimeKind::Utc);
    const DateTime nextMonth = month + TimeSpan::FromDays(now.DaysInMonth());
    std::vector<EventData> campaigns;
    const Json entries = ReadEntries();
    for (const Json& entry : entries.Items()) {
        const Json* id = entry.Find("campaignId");
        Kiln::RunSafely("Campaign '" + (id ? id->Text() : "") + "' of the calendar",
                        [&] { AddOccurrences(entry, month, nextMonth, campaigns); });
    }
    return campaigns;
}

EventsResponse CampaignCalendar::Answer(DateTime now, const std::string& knownSignature) const {
    const auto campaigns = ReadMonth(now);
    // The hash covers the month's list but not the time, so a campaign that merely starts doesn't
    // change it. std::hash promises equal results only within one run of the program; after a
    // restart, a mismatch just sends the full list.
    const auto signature = std::to_string(std::hash<std::string>()(Kiln::ToJson(campaigns).Print()));
    if (signature == knownSignature) return {.ContentUnchanged = true};

    std::vector<EventData> active, upcoming;
    // Only the start counts here: on the 20th, a campaign from the 10th to the 13th is still in
    // active.
    for (const auto& campaign : campaigns)
        (campaign.StartAt <= now ? active : upcoming).push_back(campaign);
    return {.ContentSignature = signature,
            .CampaignSelectionSignature = signature,
            .ActiveEvents = active,
            .UpcomingEvents = upcoming,
            .SegmentIds = std::vector<std::string>{"everybody"}};
}

} // namespace Quorvel::Kestrun::Local
