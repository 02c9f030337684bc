#include "Tillwick.Game/farm/plots/PlotData.h"

#include "Kiln/base/Error.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

namespace Quorvel::Tillwick {

namespace {

// A row of the crop table. The table may serve several locations, each with prices of its own, so the crops
// get their economy rows only afterwards.
struct CropRow {
    std::string name;
    int economy;
    int position;
    PlotRarity rarity;
    bool gachaLocked;
};

CropRow ReadRow(const TSVRow& row) {
    using namespace TSVExtracting;
    return {.name = asString(row, 0, toError<std::string>()),
            .economy = asInt(row, 1, toError<int>()),
            .position = asInt(row, 2, toError<int>()),
            .rarity = asEnum<PlotRarity>(row, 3, toError<PlotRarity>()),
            .gachaLocked = asBool(row, 4, [](const std::string&) { return false; })};
}

} // namespace

Kiln::Dictionary<std::string, std::shared_ptr<PlotData>>
PlotData::Parse(const std::string& location, const std::vector<std::shared_ptr<PlotEconomyData>>& economy) {
    Kiln::Dictionary<std::string, std::shared_ptr<PlotData>> crops;
    const auto rows = TSVParser::parser().ParseEventResource<std::vector<CropRow>>(
        location, "crops", [](const TSVTable& table) { return TSVExtracting::ReadRows(table, ReadRow); });
    for (const auto& row : rows) {
        if (crops.Find(row.name)) throw Kiln::KeyError("There are two crops " + row.name + ".");
        if (row.economy < 1 || static_cast<std::size_t>(row.economy) > economy.size())
            throw Kiln::IndexError("The crop " + row.name + " has no economy row " +
                                   std::to_string(row.economy) + ".");
        crops.Set(row.name, std::make_shared<PlotData>(PlotData{
                                .Name = row.name,
                                .Economy = economy[static_cast<std::size_t>(row.economy) - 1],
                                .FarmPosition = row.position,
                                .Rarity = row.rarity,
                                .GachaLocked = row.gachaLocked,
                            }));
    }
    return crops;
}

} // namespace Quorvel::Tillwick
