/*
 * Loads what a location's farm grows and where its plots stand, and answers which crop belongs to
 * which position. The constructor reads the economy table, the unlocked crops and the positions;
 * the lookups then work on these members. The default crop of a position comes from an override if
 * there is one, otherwise from a fixed list.
 */
#include "Tillwick.Game/farm/PlotDatas.h"

#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

namespace Quorvel::Tillwick {

namespace {

using Table = std::vector<std::vector<std::string>>;

std::vector<std::string> ReadUnlockedCrops(const std::string& location) {
    return TSVParser::parser().ParseEventResource<std::vector<std::string>>(
        location, "unlockedCrops", [](const Table& table) {
            std::vector<std::string> crops;
            // Starts at 1 because row 0 is the header. A table with only a header gives an empty
            // list.
            for (std::size_t i = 1; i < table.size(); ++i)
                crops.push_back(TSVExtracting::asString(table[i], 0, TSVExtracting::toError<std::string>()));
            return crops;
        });
}

std::vector<Kiln::Vector3> ReadPositions(const std::string& location) {
    return TSVParser::parser().ParseEventResource<std::vector<Kiln::Vector3>>(
        location, "plot_positions", [](const Table& table) {
            const auto error = TSVExtracting::toError<float>();
            std::vector<Kiln::Vector3> positions;
            for (std::size_t i = 1; i < table.size(); ++i)
                positions.push_back({TSVExtracting::asFloat(table[i], 0, error),
                                     TSVExtracting::asFloat(table[i], 1, error),
                                     TSVExtracting::asFloat(table[i], 2, error)});
            return positions;
        });
}

} // namespace

PlotDatas::PlotDatas(const std::string& location) : Location(location) {
    parseNewPlotData(PlotEconomyData::INGREDIENTS);
    // The main farm reads no such table, so its list stays as it was initialised.
    if (location != "main") UnlockedInLocation = ReadUnlockedCrops(location);
    PlotPositions = ReadPositions(location);
}

// Replaces the whole dictionary, so plots of a table parsed earlier don't remain.
void PlotDatas::parseNewPlotData(const std::string& tableName) {
    NameToData = PlotData::Parse(Location, PlotEconomyData::parse(Location, tableName));
}

std::string PlotDatas::getDefaultPlotNameForPosition(int position) const {
    const auto* chosen = DefaultCropOverride.Find(position);
    return chosen ? *chosen : DefaultCropForPosition(position);
}

// Any position without a case, such as 1 or 10, gets Carrots.
std::string PlotDatas::DefaultCropForPosition(int position) {
    switch (position) {
    case 2:
        return "Cows";
    case 3:
        return "Pigs";
    case 4:
        return "Strawberries";
    case 5:
        return "Blueberries";
    case 6:
        return "Corn";
    case 7:
        return "Potatoes";
    case 8:
        return "Chicken";
    case 9:
        return "Raspberries";
    default:
        return "Carrots";
    }
}

std::vector<std::string> PlotDatas::getPlotNamesForPosition(int position) const {
    std::vector<std::string> names;
    for (const auto& [name, data] : NameToData)
        if (data->FarmPosition == position) names.push_back(name);
    return names;
}

// An unknown crop is never a default. At position 4 only Strawberries passes, unless
// DefaultCropOverride has an entry for 4, which then counts instead.
bool PlotDatas::isDefaultPlot(const std::string& cropName) const {
    const auto* data = NameToData.Find(cropName);
    return data && getDefaultPlotNameForPosition((*data)->FarmPosition) == cropName;
}

} // namespace Quorvel::Tillwick
