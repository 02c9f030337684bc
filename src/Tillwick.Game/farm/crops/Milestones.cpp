/*
 * Reads sets of milestones from a table and answers which levels an amount has reached. The header
 * row names a set per column, and every further row adds its level to the sets whose cells are
 * filled. Levels keep the order of the rows, so the table must list them from low to high for the
 * searches for the next and previous level to work.
 */
#include "Tillwick.Game/farm/crops/Milestones.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Text.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

#include <ranges>

namespace Quorvel::Tillwick {

namespace {

// Returns an empty milestone set for each named column after the first.
std::vector<Milestones> MakeEmptySets(const TSVRow& header) {
    std::vector<Milestones> sets;
    for (std::size_t column = 1; column < header.size(); ++column) {
        const std::string name(Kiln::Trim(header[column]));
        // ReadLevel looks for column n at index n - 1, so the names must fill the columns from 1
        // on without a gap.
        if (!name.empty()) sets.push_back({.Name = name, .Levels = {}});
    }
    return sets;
}

void ReadLevel(const TSVRow& row, std::vector<Milestones>& sets) {
    const int level = TSVExtracting::asInt(row, 0, TSVExtracting::toError<int>());
    for (std::size_t column = 1; column < row.size(); ++column) {
        const auto text = Kiln::Trim(row[column]);
        // An empty cell means that the set has no milestone at this level.
        if (text.empty()) continue;
        // Column 0 is the level, so with 3 sets the last valid column is 3. The check must come
        // before the access below.
        if (column > sets.size())
            throw Kiln::FormatError("The milestone " + row[column] + " is in a column without a name.");
        sets[column - 1].Levels.push_back(
            {level, Booster::parseBooster(text, BoosterCurrency::currencyCash)});
    }
}

} // namespace

Kiln::Dictionary<std::string, Milestones> Milestones::parse() {
    return TSVParser::parser().ParseResource<Kiln::Dictionary<std::string, Milestones>>(
        MILESTONES, [](const TSVTable& rows) { return parse(rows); });
}

Kiln::Dictionary<std::string, Milestones> Milestones::parse(const TSVTable& rows) {
    Kiln::Dictionary<std::string, Milestones> byName;
    // Without this, reading the header of an empty table would be undefined.
    if (rows.empty()) return byName;
    auto sets = MakeEmptySets(rows.front());
    for (const auto& row : rows | std::views::drop(1))
        ReadLevel(row, sets);
    for (const auto& set : sets) {
        // Setting a name twice would lose the first set, so a duplicate is an error.
        if (byName.Find(set.Name)) throw Kiln::KeyError("There are two milestone sets " + set.Name + ".");
        byName.Set(set.Name, set);
    }
    return byName;
}

float Milestones::CurrentMilestoneProfitMultiplier(float amount) const {
    return Product(BoosterType::profit, amount);
}

float Milestones::CurrentMilestoneTimeMultiplier(float amount) const {
    return Product(BoosterType::cutTime, amount);
}

// With levels 10, 25 and 50, an amount of 10 gives 25, and 50 gives 10 again. The reference points
// into Levels and is valid only while that isn't changed.
const MilestoneLevel& Milestones::NextMilestoneLevel(float amount) const {
    if (Levels.empty()) throw Kiln::InvalidOperationError("The milestone set " + Name + " has no levels.");
    for (const auto& level : Levels)
        if (amount < static_cast<float>(level.Level)) return level;
    return Levels.front();
}

float Milestones::PreviousMilestone(float amount) const {
    float previous = 0;
    for (const auto& level : Levels) {
        // Stops at the first level not reached: with levels 10 and 25, 24 gives 10 and 9 gives 0.
        if (amount < static_cast<float>(level.Level)) break;
        previous = static_cast<float>(level.Level);
    }
    return previous;
}

std::vector<MilestoneLevel> Milestones::MilestonesBetween(float previous, float next) const {
    std::vector<MilestoneLevel> between;
    // Levels 10 and 25 between 10 and 25 give only 10, so ranges that follow each other never
    // report a level twice.
    for (const auto& level : Levels)
        if (previous <= static_cast<float>(level.Level) && static_cast<float>(level.Level) < next)
            between.push_back(level);
    return between;
}

// Multiplies the boosters of one type that are reached, the exact level included. Profit boosters
// of 2 at level 10 and 3 at level 25 give 6 for an amount of 25, and 1 for an amount of 9.
float Milestones::Product(BoosterType type, float amount) const {
    float product = 1;
    for (const auto& level : Levels)
        if (level.Booster.BoosterType == type && static_cast<float>(level.Level) <= amount)
            product *= level.Booster.Multiplier;
    return product;
}

} // namespace Quorvel::Tillwick
