/*
 * Turns the tables of career rewards, tutorial rewards and tutorial migration into records. Each
 * Parse method gives TSVParser the table's name and the matching Transform method, which gets the
 * rows and builds one record from each through ReadAll. Some records take their number from the
 * row's position, so the order of rows in those tables matters.
 */
#include "Tillwick.Game/save/PlayerCareerConfigParser.h"

#include "Kiln/base/Text.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

namespace Quorvel::Tillwick {

namespace {

using Row = std::vector<std::string>;

// Rewards between commas. A cell with one that can't be read pays nothing.
std::vector<Reward> ReadRewards(const Row& row, int column) {
    return TSVExtracting::asCustom<std::vector<Reward>>(
        row, column,
        [](const std::string& cell) {
            // The list is built inside the reading function, so when one reward fails, the rewards
            // before it are discarded too.
            std::vector<Reward> rewards;
            for (const auto& text : Kiln::Split(cell, ','))
                rewards.push_back(Reward::parseReward(text));
            return rewards;
        },
        [](const std::string&) { return std::vector<Reward>(); });
}

// The records of all rows after the header; the function also gets the row's number, from 0.
template <class Read> auto ReadAll(const PlayerCareerConfigParser::Rows& rows, Read read) {
    std::vector<std::invoke_result_t<Read, const Row&, std::int32_t>> records;
    // Starting at 1 skips the header, and a table with no rows or just a header gives an empty
    // list. The row at index 1 gets the number 0.
    for (std::size_t i = 1; i < rows.size(); ++i)
        records.push_back(read(rows[i], static_cast<std::int32_t>(i) - 1));
    return records;
}

} // namespace

std::vector<CareerRewardData> PlayerCareerConfigParser::ParseRewards(const std::string& table) {
    return TSVParser::parser().ParseResource<std::vector<CareerRewardData>>(table, TransformRewards);
}

std::vector<TutorialReward> PlayerCareerConfigParser::ParseTutorialRewards(const std::string& table) {
    return TSVParser::parser().ParseResource<std::vector<TutorialReward>>(table, TransformTutorialRewards);
}

std::vector<TutorialMigrationStep> PlayerCareerConfigParser::ParseMigrationSteps(const std::string& table) {
    return TSVParser::parser().ParseResource<std::vector<TutorialMigrationStep>>(table,
                                                                                 TransformMigrationSteps);
}

std::vector<CareerRewardData> PlayerCareerConfigParser::TransformRewards(const Rows& rows) {
    return ReadAll(rows, [](const Row& row, std::int32_t number) {
        // Counts from 1, so the first row after the header is 1. A row inserted in the middle
        // raises the number of all rows below it. The text in the first column has no default, but
        // the rewards may be missing.
        return CareerRewardData{number + 1,
                                TSVExtracting::asString(row, 0, TSVExtracting::toError<std::string>()),
                                ReadRewards(row, 1)};
    });
}

std::vector<TutorialReward> PlayerCareerConfigParser::TransformTutorialRewards(const Rows& rows) {
    return ReadAll(rows, [](const Row& row, std::int32_t number) {
        // Counts from 0, unlike the career rewards. The first column is not read, so changing it
        // has no effect, and a number that can't be read in the second becomes 0.
        return TutorialReward{number, TSVExtracting::asInt(row, 1, [](const std::string&) { return 0; }),
                              ReadRewards(row, 2)};
    });
}

std::vector<TutorialMigrationStep> PlayerCareerConfigParser::TransformMigrationSteps(const Rows& rows) {
    return ReadAll(rows, [](const Row& row, std::int32_t) {
        const auto error = TSVExtracting::toError<std::int32_t>();
        // The table has the step before the level, the reverse of the order here, so the column
        // indexes must not be swapped to match. Neither cell has a default, because a guessed
        // number would send players to a wrong step.
        return TutorialMigrationStep{.Level = TSVExtracting::asInt(row, 1, error),
                                     .Step = TSVExtracting::asInt(row, 0, error)};
    });
}

} // namespace Quorvel::Tillwick
