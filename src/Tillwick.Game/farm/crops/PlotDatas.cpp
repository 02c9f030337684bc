/*
 * Holds the crops, plot positions and initially unlocked crops of one location, and answers which
 * crops belong to a position. The constructor fills these from tables, and parseNewPlotData can
 * later put in crops with other prices. The default crop of a position comes from
 * DefaultCropOverride if that has a fitting choice, and otherwise from the table.
 */
#include "Tillwick.Game/farm/crops/PlotDatas.h"

#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

namespace Quorvel::Tillwick {

namespace {

std::vector<std::string> ReadUnlockedCrops(const std::string& location) {
    return TSVParser::parser().ParseEventResource<std::vector<std::string>>(
        location, "unlockedCrops", [](const TSVTable& table) {
            return TSVExtracting::ReadRows(table, [](const TSVRow& row) {
                return TSVExtracting::asString(row, 0, TSVExtracting::toError<std::string>());
            });
        });
}

// The order of the rows ties them to positions: the third row is for position 3, at index 2.
std::vector<Kiln::Vector3> ReadPositions(const std::string& location) {
    return TSVParser::parser().ParseEventResource<std::vector<Kiln::Vector3>>(
        location, "plot_positions", [](const TSVTable& table) {
            return TSVExtracting::ReadRows(table,
                                           [error = TSVExtracting::toError<float>()](const TSVRow& row) {
                                               return Kiln::Vector3{TSVExtracting::asFloat(row, 0, error),
                                                                    TSVExtracting::asFloat(row, 1, error),
                                                                    TSVExtracting::asFloat(row, 2, error)};
                                           });
        });
}

} // namespace

PlotDatas::PlotDatas(const std::string& location) : Location(location) {
    parseNewPlotData(PlotEconomyData::INGREDIENTS);
    if (location != MainArguments::DEFAULT_ID) UnlockedInLocation = ReadUnlockedCrops(location);
    PlotPositions = ReadPositions(location);
}

void PlotDatas::parseNewPlotData(const std::string& tableName) {
    // Parse finishes before the first Set, so a table that throws leaves the present crops
    // untouched. Parse makes new objects, so code that still holds an old PlotData pointer keeps
    // the old prices.
    for (const auto& [name, crop] : PlotData::Parse(Location, PlotEconomyData::parse(Location, tableName)))
        NameToData.Set(name, crop);
}

bool PlotDatas::isOfPosition(const std::string& cropName, int position) const {
    const auto* data = NameToData.Find(cropName);
    return data && (*data)->FarmPosition == position;
}

std::string PlotDatas::getDefaultPlotNameForPosition(int position) const {
    const auto* chosen = DefaultCropOverride ? DefaultCropOverride->Find(position) : nullptr;
    // A choice counts if its crop exists here and grows on this position. If the choice for
    // position 2 is a crop of position 3, the table's default is returned.
    return chosen && isOfPosition(*chosen, position) ? *chosen : DefaultCropForPosition(position);
}

std::string PlotDatas::DefaultCropForPosition(int position) const {
    for (const auto& [name, data] : NameToData)
        if (data->FarmPosition == position && data->IsDefault) return name;
    // This first crop may belong to another position, so callers can't rely on the result growing
    // on the one they asked for.
    return NameToData.Size() > 0 ? NameToData.begin()->first : "";
}

std::vector<std::string> PlotDatas::getPlotNamesForPosition(int position) const {
    std::vector<std::string> names;
    for (const auto& [name, data] : NameToData)
        if (data->FarmPosition == position) names.push_back(name);
    return names;
}

bool PlotDatas::isDefaultPlot(const std::string& cropName) const {
    const auto* data = NameToData.Find(cropName);
    // The player's choice wins here too: once another fitting crop is chosen for the position, the
    // table's default crop gives false.
    return data && getDefaultPlotNameForPosition((*data)->FarmPosition) == cropName;
}

} // namespace Quorvel::Tillwick
