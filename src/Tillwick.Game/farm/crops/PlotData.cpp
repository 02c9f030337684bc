/*
 * Joins a location's crop table with its economy rows into shared PlotData objects, keyed by crop
 * name. Parse reads the main farm's crops first, because rows of another location look up their
 * missing last columns there by name. A crop row carries just a number for its prices, so the
 * caller must pass the economy rows in the order of their table. A bad number or a repeated name
 * throws, and then no crops are returned.
 */
#include "Tillwick.Game/farm/crops/PlotData.h"

#include "Kiln/base/Error.h"
#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

#include <algorithm>

namespace Quorvel::Tillwick {

namespace {

// A row of the crop table. Locations may share the table but have their own prices, so PlotData::Parse adds
// the economy row later.
struct CropRow {
    PlotData crop;
    int economy = 0;
};

using CropRows = std::vector<CropRow>;

// An event's table may leave out the last three columns. The main farm's table then provides the values.
CropRow ReadRow(const TSVRow& row, const CropRows& known) {
    using namespace TSVExtracting;
    const std::string name = asString(row, 0, toError<std::string>());
    const auto found =
        std::ranges::find_if(known, [&](const CropRow& each) { return each.crop.Name == name; });
    // With no main crop of that name, as when the main table itself is read, the fallbacks are the
    // defaults of PlotData, such as a Turn of 0.
    const PlotData main = found == known.end() ? PlotData() : found->crop;
    const int economy = asInt(row, 1, toError<int>());
    // GachaLocked falls back to false and not to the main farm's value, unlike IsDefault, Bed and
    // Turn.
    return {{.Name = name,
             .FarmPosition = asInt(row, 2, toError<int>()),
             .Rarity = asEnum<PlotRarity>(row, 3, toError<PlotRarity>()),
             .GachaLocked = asBool(row, 4, [](const std::string&) { return false; }),
             .IsDefault = asBool(row, 5, [&](const std::string&) { return main.IsDefault; }),
             .Bed = asString(row, 6, [&](const std::string&) { return main.Bed; }),
             .Turn = asFloat(row, 7, [&](const std::string&) { return main.Turn; })},
            economy};
}

CropRows ReadCrops(const std::string& location, const CropRows& known) {
    return TSVParser::parser().ParseEventResource<CropRows>(location, "crops", [&](const TSVTable& table) {
        return TSVExtracting::ReadRows(table, [&](const TSVRow& row) { return ReadRow(row, known); });
    });
}

} // namespace

Kiln::Dictionary<std::string, std::shared_ptr<PlotData>>
PlotData::Parse(const std::string& location, const std::vector<std::shared_ptr<PlotEconomyData>>& economy) {
    Kiln::Dictionary<std::string, std::shared_ptr<PlotData>> crops;
    const auto main = ReadCrops(MainArguments::DEFAULT_ID, {});
    const auto rows = location == MainArguments::DEFAULT_ID ? main : ReadCrops(location, main);
    for (const auto& [crop, number] : rows) {
        if (crops.Find(crop.Name)) throw Kiln::KeyError("There are two crops " + crop.Name + ".");
        // Economy rows count from 1: with 3 rows, 1 to 3 pass, and 0 and 4 throw. The first test
        // has to catch 0, which would pass the second and wrap around at the subtraction below.
        if (number < 1 || static_cast<std::size_t>(number) > economy.size())
            throw Kiln::IndexError("The crop " + crop.Name + " has no economy row " + std::to_string(number) +
                                   ".");
        const auto priced = std::make_shared<PlotData>(crop);
        // Crops with the same number share one economy object, so a change to it reaches them all.
        priced->Economy = economy[static_cast<std::size_t>(number) - 1];
        crops.Set(crop.Name, priced);
    }
    return crops;
}

} // namespace Quorvel::Tillwick
