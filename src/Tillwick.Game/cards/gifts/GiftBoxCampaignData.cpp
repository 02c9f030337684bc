/*
 * Reads the seasonal gift campaigns from their table, one per row. ReadCampaign fills the columns
 * in order and replaces an unreadable date, cooldown or level by a default; EndOf derives the end
 * from the start and a length.
 */
#include "Tillwick.Game/cards/gifts/GiftBoxCampaignData.h"

#include "Kiln/base/Text.h"
#include "Tillwick.Core/data/ToEnum.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

#include <algorithm>

namespace Quorvel::Tillwick {

using namespace TSVExtracting;

// Keeps the day where the target month has it and otherwise takes that month's last day: 31
// January plus 1 month is 28 or 29 February. Months past December carry into the year: December
// plus 2 gives 11 + 2 = 13, so February of the next year.
static Kiln::DateTime AddMonths(Kiln::DateTime date, int months) {
    const int month = date.Month() - 1 + months;
    const Kiln::DateTime first(date.Year() + month / 12, month % 12 + 1, 1);
    return first + Kiln::TimeSpan::FromDays(std::min(date.Day(), first.DaysInMonth()) - 1);
}

Kiln::DateTime GiftBoxCampaignData::EndOf(Kiln::DateTime start, const std::string& length) {
    // "weekX2" becomes "week" and "2", so 14 days. Without a number the count is 1, and an unknown
    // unit counts as days.
    const auto parts = Kiln::Split(length, 'X');
    const int count = asInt(parts, 1, [](const auto&) { return 1; });
    switch (RXExt::FindEnum<TimeUnitType>(parts[0]).value_or(TimeUnitType::day)) {
    case TimeUnitType::month:
        return AddMonths(start, count);
    case TimeUnitType::week:
        return start + Kiln::TimeSpan::FromDays(7 * count);
    default:
        return start + Kiln::TimeSpan::FromDays(count);
    }
}

static GiftBoxCampaignData ReadCampaign(const TSVRow& row) {
    const auto text = toError<std::string>();
    GiftBoxCampaignData campaign;
    campaign.PlotName = asString(row, 0, text);
    // A start that can't be read moves to the year 3000, so the campaign doesn't become current.
    campaign.CampaignStart =
        Kiln::DateTime::TryParse(asString(row, 1, text), "yyyy-M-d").value_or(Kiln::DateTime(3000, 1, 1));
    campaign.CampaignEnd = GiftBoxCampaignData::EndOf(campaign.CampaignStart, asString(row, 2, text));
    // The table has hours: the default of 24 becomes 86400 seconds.
    campaign.Cooldown = 3600 * asFloat(row, 3, [](const auto&) { return 24.0F; });
    campaign.HighestCardLevelToGive =
        RXExt::FindEnum<CardLevel>(asString(row, 4, text)).value_or(CardLevel::Locked);
    campaign.LocalizationKey = asString(row, 5, text);
    campaign.CampaignID =
        campaign.PlotName + "_" + campaign.CampaignStart.ToString() + "_" + campaign.CampaignEnd.ToString();
    Debuggable::debug(campaign, "Created campaign data : " + campaign.CampaignID);
    return campaign;
}

// Returns no campaigns if the table can't be read.
std::vector<GiftBoxCampaignData> GiftBoxCampaignData::parseCampaignData() {
    using Campaigns = std::vector<GiftBoxCampaignData>;
    try {
        return TSVParser::parser().ParseResource<Campaigns>(
            "gachagifts", [](const TSVTable& rows) { return ReadRows(rows, ReadCampaign); });
    } catch (const std::exception& error) {
        // RudolfManager calls this while it is constructed. With an empty list it still works, but
        // no gift is due.
        Debug::LogError(std::string("Error while parsing GiftBoxCampaignData. ") + error.what());
        return {};
    }
}

} // namespace Quorvel::Tillwick
