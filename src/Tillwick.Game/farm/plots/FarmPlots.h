#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/objects/Ref.h"
#include "Kiln/streams/Collection.h"
#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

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

    // The crops that can stand here.
    const PlotDatas& PlotData;

    // In the order of their positions, which are counted from 1.
    auto begin() const { return _plots.begin(); }
    auto end() const { return _plots.end(); }
    std::size_t Size() const { return _plots.size(); }
    PlotManager& At(int position) const;
    // Null when no plot has that crop.
    PlotManager* FindPlot(const std::string& cropName) const;

    const Kiln::Collection<Plot> UnlockedPlots; // by time of unlocking
    void AddUnlocked(PlotManager& plot);
    const Kiln::Property<std::string> WantedBed; // the crop of the bed that the tutorial asks for, or none

    // Sums over the unlocked plots.
    const Value<int> FarmerCount;
    const Value<float> LowestPlanted;              // the fewest stacks, once all are unlocked; 1 before
    const Value<BigDouble> TotalEarningsPerSecond; // of those that work by themselves
    const Value<BigDouble> NotCollected;           // of the crop that waits

    // They tell the crop of each bed that the player empties, and of each sweep of a harvest.
    const Kiln::Subject<std::string> CollectSwipes;
    const Kiln::Subject<std::string> HarvestSwipes;

    // The one for which the player chooses a crop.
    const Kiln::Property<Plot> SelectCropForPlot;
    // Puts a plot of the crop in the place of the one that is there.
    PlotManager& ReplacePlot(PlotManager& old, const std::string& cropName);

    // Decides what grows where in the next season: what was discovered in this one comes first.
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
