#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/objects/Ref.h"
#include "Kiln/streams/Collection.h"
#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

#include <limits>
#include <memory>
#include <string>
#include <vector>

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class EventState;
class GameSettings;
class PlayerData;
class PlotDatas;
class PlotManager;
class PlotState;

// The plots of the farm: one on each position, locked ones too.
class FarmPlots : public Kiln::IInitializable {
    using Plot = Kiln::Ref<PlotManager>;
    template <class T> using Value = Kiln::ReadOnlyProperty<T>;

public:
    static void Describe(Kiln::ClassInfo& info);

    FarmPlots(PlayerData& player, EventState& currentLocation, const GameSettings& settings,
              const GameInstantiator& instantiator, PlotDatas& crops);

    // Makes the plots, before any component of the scene starts.
    void Initialize() override;

    // The crops of this farm's tables.
    const PlotDatas& PlotData;

    // All plots by position, counted from 1.
    auto begin() const { return _plots.begin(); }
    auto end() const { return _plots.end(); }
    std::size_t Size() const { return _plots.size(); }
    PlotManager& At(int position) const;
    // Null when no plot has that crop.
    PlotManager* FindPlot(const std::string& cropName) const;
    // The position of the bed that the player must open to choose this crop. 0 if the crop is growing now, or
    // never grows on this farm.
    int BedToOpenFor(const std::string& cropName) const;

    Kiln::Collection<Plot> UnlockedPlots; // new ones last
    void AddUnlocked(PlotManager& plot);
    // Counts the locked plots on the first positions, or on all. Works before Initialize has made them.
    int CountLocked(int first = std::numeric_limits<int>::max()) const;
    Kiln::Property<std::string> WantedBed; // the crop of the bed that the tutorial asks for, or none

    // Properties that follow all unlocked plots.
    const Value<int> FarmerCount;
    const Value<float> LowestPlanted;              // fewest stacks of any plot; 1 until all are unlocked
    const Value<BigDouble> TotalEarningsPerSecond; // only of plots with a farmer
    const Value<BigDouble> NotCollected;           // coins for all waiting crop

    // CollectSwipes sends the crop's name for each bed that the player empties, HarvestSwipes for each swipe
    // of a harvest.
    const Kiln::Subject<std::string> CollectSwipes;
    const Kiln::Subject<std::string> HarvestSwipes;

    // The plot for which the player is choosing a crop.
    Kiln::Property<Plot> SelectCropForPlot;
    // Replaces a plot by a new one with that crop, at the same position.
    PlotManager& ReplacePlot(PlotManager& old, const std::string& cropName);

    // Picks the crops of the next season at random, preferring those discovered in this one.
    void PickCropsOfNextSeason();

private:
    std::string getPlotName(int position) const;
    std::string getNextSeasonPlotNameForPosition(int position) const;
    std::shared_ptr<PlotState> getOrCreatePlotState(const std::string& cropName);
    PlotManager& makePlot(const std::string& cropName);

    PlayerData& _player;
    EventState& _location;
    const GameSettings& _settings;
    const GameInstantiator& _instantiator;
    std::vector<Plot> _plots;
};

} // namespace Quorvel::Tillwick
