#pragma once

#include "Kiln/streams/Collection.h"
#include "Tillwick.Game/farm/crops/PlotEconomyData.h"

#include <memory>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

enum class PlotRarity { common, uncommon, rare, legendary };

// One crop that can grow on a farm.
struct PlotData {
    std::string Name;
    std::shared_ptr<PlotEconomyData> Economy;
    // The place on the farm, counted from 1.
    int FarmPosition = 1;
    PlotRarity Rarity = PlotRarity::common;
    bool GachaLocked = false;
    // Whether this is the position's default crop.
    bool IsDefault = false;
    // The template of its bed in Beds/, and the rotation of its picture there, in degrees.
    std::string Bed;
    float Turn = 0;

    // The crops of a location by name, in the order of its table.
    static Kiln::Dictionary<std::string, std::shared_ptr<PlotData>>
    Parse(const std::string& location, const std::vector<std::shared_ptr<PlotEconomyData>>& economy);

    // The key of the crop's name in the texts.
    std::string NameKey() const { return NameKey(Name); }
    static std::string NameKey(const std::string& name) { return "Plots." + name; }
};

} // namespace Quorvel::Tillwick
