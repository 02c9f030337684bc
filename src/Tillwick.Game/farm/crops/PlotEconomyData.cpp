/*
 * Reads an economy table into shared rows and attaches to each the milestones found under the ID
 * in its first column. The order of the result matters, because PlotData::Parse picks rows by
 * number.
 */
#include "Tillwick.Game/farm/crops/PlotEconomyData.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Text.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

namespace Quorvel::Tillwick {

static std::shared_ptr<PlotEconomyData> ReadRow(const TSVRow& row,
                                                const Kiln::Dictionary<std::string, Milestones>& milestones) {
    using namespace TSVExtracting;
    // The test for an empty row must come before row[0]. An empty row and an unknown ID end in the
    // same error.
    const auto* set = row.empty() ? nullptr : milestones.Find(row[0]);
    if (!set)
        throw Kiln::KeyError("There are no milestones for the economy row " + Kiln::Join(row, ",") + ".");

    // As the fallback for the price multiplier, 1 leaves the price the same from stack to stack.
    const auto one = [](const std::string&) { return 1.0F; };
    const auto bigOne = [](const std::string&) { return BigDouble(1); };
    // CollectExperiencePoints is not read from the table and keeps its default of 1.
    auto data = std::make_shared<PlotEconomyData>();
    data->ID = asString(row, 0, [](const std::string&) { return std::string("1"); });
    data->IngredientUnlockPrice = asBigDouble(row, 1, bigOne);
    data->IngredientInitialPrice = asBigDouble(row, 2, bigOne);
    data->IngredientPriceMultiplier = asFloat(row, 3, one);
    data->IngredientInitialProfit = asBigDouble(row, 4, bigOne);
    data->IngredientInitialTime = asFloat(row, 5, one);
    data->Milestones = *set;
    return data;
}

std::vector<std::shared_ptr<PlotEconomyData>> PlotEconomyData::parse(const std::string& location,
                                                                     const std::string& tableName) {
    using Rows = std::vector<std::shared_ptr<PlotEconomyData>>;
    return TSVParser::parser().ParseEventResource<Rows>(location, tableName, [](const TSVTable& table) {
        // The capture loads the milestones once for the table, not again for each row.
        return TSVExtracting::ReadRows(table, [milestones = Milestones::parse()](const TSVRow& row) {
            return ReadRow(row, milestones);
        });
    });
}

} // namespace Quorvel::Tillwick
