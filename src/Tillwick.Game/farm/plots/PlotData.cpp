/*
 * Reads the crop table of a location and returns its crops by name, each joined to its economy
 * row. The main farm's table is read first in any case, because rows of another location take what
 * they leave out from it. Two crops of one name, or an economy number outside the given list, end
 * the parsing with an exception.
 */
#include "Tillwick.Game/farm/plots/PlotData.h"

#include "Kiln/base/Error.h"
#include "Tillwick.Game/boot/MainArguments.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

#include <algorithm>

namespace Quorvel::Tillwick {

namespace {

// A row of the crop table. The table may serve several locations, each with prices of its own, so the crops
// get their economy rows only afterwards.
struct CropRow {
    std::string name;
    // Number of the row in the economy list, counted from 1.
    int economy = 0;
    int position = 0;
    PlotRarity rarity = PlotRarity::common;
    bool gachaLocked = false;
    bool isDefault = false;
    std::string bed;
    float turn = 0;
};

using CropRows = std::vector<CropRow>;

// How a crop looks stands in the main farm's table. An event's own one needs only where and for what it
// grows.
CropRow ReadRow(const TSVRow& row, const CropRows& known) {
    using namespace TSVExtracting;
    const std::string name = asString(row, 0, toError<std::string>());
    const auto found = std::ranges::find(known, name, &CropRow::name);
    // A crop that the main table lacks falls back on an empty row: not a default crop, no bed name
    // and a turn of 0.
    const CropRow main = found == known.end() ? CropRow() : *found;
    // The first four columns have no fallback value. Of the others, gachaLocked falls back to
    // false even if the main table says otherwise, while the last three take the main farm's
    // value.
    return {.name = name,
            .economy = asInt(row, 1, toError<int>()),
            .position = asInt(row, 2, toError<int>()),
            .rarity = asEnum<PlotRarity>(row, 3, toError<PlotRarity>()),
            .gachaLocked = asBool(row, 4, [](const std::string&) { return false; }),
            .isDefault = asBool(row, 5, [&](const std::string&) { return main.isDefault; }),
            .bed = asString(row, 6, [&](const std::string&) { return main.bed; }),
            .turn = asFloat(row, 7, [&](const std::string&) { return main.turn; })};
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
    // The main farm's own rows were read with nothing known, so their gaps end at the defaults of
    // CropRow.
    const auto rows = location == MainArguments::DEFAULT_ID ? main : ReadCrops(location, main);
    for (const auto& row : rows) {
        if (crops.Find(row.name)) throw Kiln::KeyError("There are two crops " + row.name + ".");
        // With 12 economy rows the numbers 1 to 12 pass, and 12 takes element 11. Zero must be
        // stopped here, because subtracting 1 from it after the cast would wrap to a huge index.
        if (row.economy < 1 || static_cast<std::size_t>(row.economy) > economy.size())
            throw Kiln::IndexError("The crop " + row.name + " has no economy row " +
                                   std::to_string(row.economy) + ".");
        crops.Set(row.name, std::make_shared<PlotData>(PlotData{
                                .Name = row.name,
                                .Economy = economy[static_cast<std::size_t>(row.economy) - 1],
                                .FarmPosition = row.position,
                                .Rarity = row.rarity,
                                .GachaLocked = row.gachaLocked,
                                .IsDefault = row.isDefault,
                                .Bed = row.bed,
                                .Turn = row.turn,
                            }));
    }
    return crops;
}

} // namespace Quorvel::Tillwick
