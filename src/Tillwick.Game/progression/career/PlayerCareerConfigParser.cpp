/*
 * Turns three text tables into typed rows: career levels, tutorial rewards and the steps for
 * migrating saves. Each public method hands its table to the shared parser together with a
 * transform that reads it row by row. Career levels and tutorial steps are numbered by their place
 * in the table, so inserting or moving a row renumbers those after it.
 */
#include "Tillwick.Game/progression/career/PlayerCareerConfigParser.h"

#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

namespace Quorvel::Tillwick {

namespace {

// A cell pays nothing if one of its rewards can't be read.
std::vector<Reward> RewardsAt(const TSVRow& row, int column) {
    return TSVExtracting::asCustom<std::vector<Reward>>(
        row, column, Reward::ParseRewards, [](const std::string&) { return std::vector<Reward>(); });
}

std::vector<CareerRewardData> TransformRewards(const TSVTable& rows) {
    // The counter lives in the lambda and starts anew with each call. It is raised before use, so
    // the first row becomes level 1.
    return TSVExtracting::ReadRows(rows, [level = 0](const TSVRow& row) mutable {
        return CareerRewardData{++level,
                                TSVExtracting::asString(row, 0, TSVExtracting::toError<std::string>()),
                                RewardsAt(row, 1)};
    });
}

std::vector<TutorialReward> TransformTutorialRewards(const TSVTable& rows) {
    // Here the counter is raised after use, so the first row is step 0. Column 0 isn't read, and
    // an unreadable XP cell counts as 0.
    return TSVExtracting::ReadRows(rows, [step = 0](const TSVRow& row) mutable {
        return TutorialReward{step++, TSVExtracting::asInt(row, 1, [](const std::string&) { return 0; }),
                              RewardsAt(row, 2)};
    });
}

std::vector<TutorialMigrationStep> TransformMigrationSteps(const TSVTable& rows) {
    // The table has the step in column 0 and the level in column 1, the reverse of the struct's
    // field order.
    auto steps = TSVExtracting::ReadRows(rows, [](const TSVRow& row) {
        const auto error = TSVExtracting::toError<std::int32_t>();
        return TutorialMigrationStep{.Level = TSVExtracting::asInt(row, 1, error),
                                     .Step = TSVExtracting::asInt(row, 0, error)};
    });
    // Callers can rely on a first step being there.
    if (steps.empty()) throw Kiln::FormatError("The table of tutorial steps is empty.");
    return steps;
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

} // namespace Quorvel::Tillwick
