/*
 * Makes one plot for each position under the scene's "Farm/Plots" object, keeps them in position
 * order and replaces one when its crop changes. A position's crop comes from the location's saved
 * names and its state from FarmState by crop name, so a plot object can be destroyed and made
 * again while its progress stays. The constructor only sets up the totals, as streams over
 * UnlockedPlots; Initialize makes the plots later and activates those that are not locked.
 */
#include "Tillwick.Game/farm/plots/FarmPlots.h"

#include "Kiln/base/Random.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/crops/PlotDatas.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>
#include <numeric>

namespace Quorvel::Tillwick {

static const Kiln::Listed<FarmPlots> listed;

namespace {

// Folds a property of all plots, whenever one of them changes or a plot is added.
template <class Get, class Fold>
auto FollowPlots(const Kiln::Collection<Kiln::Ref<PlotManager>>& plots, Get get, Fold fold) {
    using T = typename std::invoke_result_t<Get, const PlotManager&>::Element;
    // Each new count drops the old combination and builds one over the plots that are there now.
    // The collection is captured by reference, so it must be declared before the properties that
    // follow it: then it is built before them and destroyed after them.
    return plots.Count()
        .SwitchMap([=, &plots](std::size_t) -> Kiln::Stream<std::invoke_result_t<Fold, std::vector<T>>> {
            std::vector<Kiln::Stream<T>> streams;
            for (const auto& plot : plots)
                streams.push_back(get(*plot));
            // Before the first plot is unlocked the fold gets an empty list, so the properties
            // still have a value, such as a sum of zero.
            if (streams.empty()) return Kiln::Just(fold({}));
            return Kiln::CombineLatest(streams).Map(fold);
        })
        .ToProperty();
}

BigDouble Sum(const std::vector<BigDouble>& amounts) {
    return std::accumulate(amounts.begin(), amounts.end(), BigDouble::ZERO);
}

// Looks the object up at each call and throws if it is absent, so callers need no null check.
Kiln::SceneObject& Ground() {
    if (auto* ground = Kiln::Engine::Current().world.Find("Farm/Plots")) return *ground;
    throw Kiln::InvalidOperationError("The scene has no object \"Farm/Plots\".");
}

} // namespace

void FarmPlots::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<FarmPlots>(info)
        .Member("FarmerCount", &FarmPlots::FarmerCount)
        .Member("LowestPlanted", &FarmPlots::LowestPlanted)
        .Member("TotalEarningsPerSecond", &FarmPlots::TotalEarningsPerSecond)
        .Member("CollectSwipes", &FarmPlots::CollectSwipes)
        .Member("HarvestSwipes", &FarmPlots::HarvestSwipes);
}

FarmPlots::FarmPlots(PlayerData& player, EventState& currentLocation, const GameSettings& settings,
                     const GameInstantiator& instantiator, PlotDatas& crops)
    : PlotData(crops), FarmerCount(FollowPlots(
                           UnlockedPlots, [](const PlotManager& plot) { return plot.State->Farmer; },
                           [](const std::vector<bool>& farmers) {
                               return static_cast<int>(std::ranges::count(farmers, true));
                           })),
      LowestPlanted(FollowPlots(
          UnlockedPlots, [](const PlotManager& plot) { return plot.State->ProductionAmount; },
          [all = static_cast<std::size_t>(settings.PlotAmount)](const std::vector<float>& stacks) {
              // Unless all plots are unlocked the result is 1, whatever the others hold. If
              // PlotAmount is 9, eight plots with 25 stacks each still give 1, and a ninth with 10
              // then gives 10. For a positive PlotAmount the test also keeps min away from an
              // empty list, for which it has no result.
              return stacks.size() < all ? 1 : std::ranges::min(stacks);
          })),
      TotalEarningsPerSecond(FollowPlots(
          UnlockedPlots, [](const PlotManager& plot) { return plot.EarningsPerSecond; }, Sum)),
      NotCollected(FollowPlots(
          UnlockedPlots, [](const PlotManager& plot) { return plot.accumulatedProfit; }, Sum)),
      _player(player), _location(currentLocation), _settings(settings), _instantiator(instantiator) {
    // A copy of a Dictionary is a handle: this shares the player's own choices.
    crops.DefaultCropOverride.emplace(player.DefaultCropOverride);
}

void FarmPlots::Initialize() {
    CardData::UnlockInLocation(_player.CardDatas.Items(), PlotData);
    const auto children = Ground().Children();
    for (const auto& old : children)
        old->DestroyNow();
    const int positions = static_cast<int>(PlotData.PlotPositions.size());
    // Positions count from 1 and _plots from 0. Appending in this order is what lets At and
    // ReplacePlot find a plot by its position.
    for (int position = 1; position <= positions; ++position) {
        auto& plot = *_plots.emplace_back(makePlot(getPlotName(position)));
        if (!plot.State->Locked.Value()) plot.ActivateFarm();
    }
    // Has to follow the loop: making a plot gives its crop an entry in FarmState, and the pick
    // falls back on crops that have one.
    if (_location.CurrentPlotNames.Empty()) PickCropsOfNextSeason();
}

// Returns the position's saved crop, or the default one if the tables no longer have it there.
std::string FarmPlots::getPlotName(int position) const {
    const auto& current = _location.CurrentPlotNames.Items();
    const auto index = static_cast<std::size_t>(position - 1);
    // The list may be shorter than the farm, for instance still empty. Such a position gets its
    // default crop without a warning.
    if (index < current.size()) {
        if (PlotData.isOfPosition(current[index], position)) return current[index];
        Debug::LogWarning("The crop \"" + current[index] + "\" no longer belongs to bed " +
                          std::to_string(position) + ".");
    }
    return PlotData.getDefaultPlotNameForPosition(position);
}

// The plot shares this state with FarmState instead of owning it, so a crop that returns to its
// bed continues with the same state as long as FarmState keeps the entry.
std::shared_ptr<PlotState> FarmPlots::getOrCreatePlotState(const std::string& cropName) {
    if (const auto* state = _location.FarmState.Find(cropName)) return *state;
    auto state = std::make_shared<PlotState>();
    _location.FarmState.Set(cropName, state);
    return state;
}

// Puts the new plot into the scene but not into _plots, which is left to the caller. Throws if the
// tables have no such crop.
PlotManager& FarmPlots::makePlot(const std::string& cropName) {
    const auto* data = PlotData.NameToData.Find(cropName);
    if (!data) throw Kiln::KeyError("There is no crop \"" + cropName + "\".");
    const auto index = static_cast<std::size_t>((*data)->FarmPosition - 1);
    auto& object = _instantiator.Instantiate("Plot", PlotData.PlotPositions.at(index));
    object.SetParent(&Ground());
    auto& plot = *object.Get<PlotManager>();
    plot.SetupFarm(*data, getOrCreatePlotState(cropName));
    return plot;
}

// Position 0 wraps to a huge index, so at() throws for it as it does for positions past the last
// plot, and for all of them before Initialize.
PlotManager& FarmPlots::At(int position) const { return *_plots.at(static_cast<std::size_t>(position - 1)); }

PlotManager* FarmPlots::FindPlot(const std::string& cropName) const {
    for (const auto& plot : _plots)
        if (plot && plot->Data->Name == cropName) return plot.Get();
    return nullptr;
}

int FarmPlots::BedToOpenFor(const std::string& cropName) const {
    const auto* crop = PlotData.NameToData.Find(cropName);
    const auto* plot = FindPlot(cropName); // may be there while its bed is still closed
    const bool isGrowing = plot && !plot->State->Locked.Value();
    // A crop of position 4 gives 4 while it is not planted or its plot is locked, and 0 once that
    // plot is open.
    return crop && !isGrowing ? (*crop)->FarmPosition : 0;
}

void FarmPlots::AddUnlocked(PlotManager& plot) {
    UnlockedPlots.Add(plot);
    // Updates the record last, because subscribers to UnlockedPlots may compare it with the new count.
    auto& most = _player.MostPlotsUnlocked;
    // The record never falls here: if it is 7 and the farm has just 2 open plots, it stays 7.
    most.Set(std::max(most.Value(), static_cast<int>(UnlockedPlots.Size())));
}

int FarmPlots::CountLocked(int first) const {
    // Subtracts the open plots instead of looking for locked ones, since _plots may still be
    // empty. With 9 positions, first = 4 and open plots on 1, 2 and 6, last is 4, two plots are
    // among them, and the result is 2. The default for first is cut to the number of positions.
    const int last = std::min(first, static_cast<int>(PlotData.PlotPositions.size()));
    const auto isAmongThem = [last](const Plot& plot) { return plot->Data->FarmPosition <= last; };
    return last - static_cast<int>(std::ranges::count_if(UnlockedPlots, isAmongThem));
}

// The crop must belong to the old plot's position: makePlot places the object by the crop's own
// position, while the entries below are replaced at the old one.
PlotManager& FarmPlots::ReplacePlot(PlotManager& old, const std::string& cropName) {
    const int position = old.Data->FarmPosition;
    old.Object().Destroy();
    auto& plot = makePlot(cropName);
    const auto index = static_cast<std::size_t>(position - 1);
    _plots.at(index) = plot;
    auto& current = _location.CurrentPlotNames;
    if (index < current.Size()) current.Replace(index, cropName);
    return plot;
}

// Changes only the saved names. The plots that stand on the farm keep their crops until they are
// made again.
void FarmPlots::PickCropsOfNextSeason() {
    auto& names = _location.CurrentPlotNames;
    names.Clear();
    for (int position = 1; position <= _settings.PlotAmount; ++position)
        names.Add(getNextSeasonPlotNameForPosition(position));
}

std::string FarmPlots::getNextSeasonPlotNameForPosition(int position) const {
    std::vector<std::string> names;
    for (const auto& name : _player.NonDefaultPlotsDiscoveredThisSeason)
        if (PlotData.isOfPosition(name, position)) names.push_back(name);
    // A single discovered crop of this position is enough to rule out all others. Only without one
    // does the choice widen to the position's crops that have a state, which may include the
    // default.
    if (!names.empty()) return Kiln::Random::Shared().PickFrom(names);
    for (const auto& name : PlotData.getPlotNamesForPosition(position))
        if (_location.FarmState.Find(name)) names.push_back(name);
    return Kiln::Random::Shared().PickFrom(names);
}

} // namespace Quorvel::Tillwick
