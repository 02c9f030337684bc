#pragma once

#include "Kiln/objects/Vector.h"
#include "Tillwick.Game/farm/crops/PlotData.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// All crops of one location: the main farm or the farm of an event. PlotDatasFactory makes each once.
class PlotDatas {
public:
    // Reads the tables of the location: "main" or an event's type.
    explicit PlotDatas(const std::string& location);
    PlotDatas(const PlotDatas&) = delete;
    PlotDatas& operator=(const PlotDatas&) = delete;

    const std::string Location;
    Kiln::Dictionary<std::string, std::shared_ptr<PlotData>> NameToData;
    // The world coordinates of the farm positions, beginning with position 1.
    std::vector<Kiln::Vector3> PlotPositions;
    // The default crops that the player has chosen, by position. FarmPlots sets this to a handle to the
    // player's own list.
    std::optional<Kiln::Dictionary<int, std::string>> DefaultCropOverride;
    // The crops that an event farm unlocks from the start; none on the main farm.
    std::vector<std::string> UnlockedInLocation;

    // Reads the crops again with the prices of another economy table.
    void parseNewPlotData(const std::string& tableName);

    // Whether the crop can grow on the position.
    bool isOfPosition(const std::string& cropName, int position) const;
    // The position's default crop: the player's choice, or that of the table.
    std::string getDefaultPlotNameForPosition(int position) const;
    // The table's default crop, or the first crop of all if there is none.
    std::string DefaultCropForPosition(int position) const;
    std::vector<std::string> getPlotNamesForPosition(int position) const;
    // Whether the crop is the default one of its own position.
    bool isDefaultPlot(const std::string& cropName) const;
};

} // namespace Quorvel::Tillwick
