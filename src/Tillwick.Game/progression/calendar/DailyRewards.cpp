/*
 * Loads the calendar's tables and works out which crop a day's reward stands for. Read checks the
 * number of rows and collects each month's new crop. Of then joins a day's general reward with the
 * month's crops, and NextMonthWith searches the collected new crops.
 */
#include "Tillwick.Game/progression/calendar/DailyRewards.h"

#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static constexpr int monthsOfYear = 12;

template <class Read> static auto ReadTable(const std::string& name, int atLeast, Read read) {
    using Rows = std::vector<std::invoke_result_t<Read&, const TSVRow&>>;
    // The row count is checked while loading, because Of and NextMonthWith index by day and month.
    // Rows beyond the minimum are kept.
    return TSVParser::parser().ParseResource<Rows>(name, [&](const TSVTable& table) {
        auto rows = TSVExtracting::ReadRows(table, read);
        if (static_cast<int>(rows.size()) < atLeast)
            throw Kiln::FormatError("The table " + name + " has fewer than " + std::to_string(atLeast) +
                                    " rows.");
        return rows;
    });
}

DailyRewards DailyRewards::Read() {
    using namespace TSVExtracting;
    const auto text = toError<std::string>();
    const auto readDay = [text](const TSVRow& row) { // the second column is no longer used
        return DailyRewardItem{asString(row, 2, text),
                               asCustom<Reward>(row, 0, Reward::parseReward,
                                                [](const std::string&) { return Reward::NOT_IMPLEMENTED; })};
    };
    const auto readCrops = [text](const TSVRow& row) {
        std::vector<std::string> crops;
        for (int column = 0; column < 4; ++column)
            crops.push_back(asString(row, column, text));
        return crops;
    };
    DailyRewards rewards{
        ReadTable("dailyRewards", MAX_STEPS, readDay), ReadTable("cropRewards", monthsOfYear, readCrops), {}};
    // back() needs a crop in each row, which holds because readCrops adds four entries.
    for (const auto& crops : rewards.CropRewardData)
        rewards.MonthlyRewardCrops.push_back(crops.back());
    return rewards;
}

// Changes a copy, so the shared table keeps its general rewards. Days and months count from 1, and
// at() throws for a day or month outside the tables.
DailyRewardItem DailyRewards::Of(int day, int month) const {
    auto item = Items.at(static_cast<std::size_t>(day - 1));
    if (!item.Reward.isCropReward()) return item;
    const auto& crops = CropRewardData.at(static_cast<std::size_t>(month - 1));
    const auto cropDays = [](auto from, auto to) {
        return static_cast<std::size_t>(
            std::count_if(from, to, [](const auto& each) { return each.Reward.isCropReward(); }));
    };
    // Counts the crop days before this one. With three crop days, the last gets column 2 and moves
    // to column 3 if that holds a new crop. If it holds "none", column 2 stays.
    auto column = cropDays(Items.begin(), Items.begin() + day - 1);
    const bool isLast = column + 1 == cropDays(Items.begin(), Items.end());
    if (isLast && column + 1 < crops.size() && crops[column + 1] != "none") ++column;
    item.ImgPrefab = crops.at(column);
    item.Reward.PlotName = item.ImgPrefab;
    return item;
}

// The given month is searched first, then the year wraps round. From month 11, a crop of February
// is found at i = 3: (10 + 3) % 12 is 1, so the result is 2. The month must be at least 1.
int DailyRewards::NextMonthWith(const std::string& newCrop, int month) const {
    for (int i = 0; i < monthsOfYear; ++i) {
        const int next = (month - 1 + i) % monthsOfYear;
        if (MonthlyRewardCrops.at(static_cast<std::size_t>(next)) == newCrop) return next + 1;
    }
    return 0;
}

} // namespace Quorvel::Tillwick
