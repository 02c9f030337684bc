#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/json/Json.h"
#include "Kiln/streams/Collection.h"
#include "Kiln/streams/Property.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

class SaveKeys;

// The state of one plot, saved with its farm.
class PlotState {
public:
    PlotState() = default;
    PlotState(const PlotState&) = delete;
    PlotState& operator=(const PlotState&) = delete;

    // Whether a round is running. Without a farmer, this stays true until the crop is collected.
    Kiln::Property<bool> Farming{false};
    // When the round started, in UTC.
    Kiln::Property<Kiln::DateTime> FarmingStarted{Kiln::DateTime(0, Kiln::DateTimeKind::Utc)};
    // Seconds left in the round, as of the last frame. While no round is running, the length of a full one.
    Kiln::Property<float> FarmTimer{0.0F};
    // Crop that waits to be collected, in stacks times rounds.
    Kiln::Property<float> AccumulatedCrop{0.0F};
    // The number of stacks: the crop of one round.
    Kiln::Property<float> ProductionAmount{1.0F};
    // Not bought yet.
    Kiln::Property<bool> Locked{true};
    // With a farmer, rounds follow each other by themselves.
    Kiln::Property<bool> Farmer{false};
    // Factors of the profit and of the price of stacks, from boosters bought for this plot.
    Kiln::Property<float> SeedUpgradeProfitMultiplier{1.0F};
    Kiln::Property<float> PriceMultiplier{1.0F};
    // Whether the round ended during the time away, while it rained. The crop comes only when the player is
    // back, and the rain may be over by then.
    Kiln::Property<bool> RipenedInRain{false};
    // Shows the mark of a time skip until the player touches the plot.
    Kiln::Property<bool> TimeSkipMarked{false};

    // Resets the plot for the next season.
    void DoPrestige();

    // Returns the plots of a farm as they are saved, by crop name.
    static Kiln::Json
    PlotStatesToJSON(const Kiln::Dictionary<std::string, std::shared_ptr<PlotState>>& plots);
    // Reads them back. Missing and invalid values become those of a new plot.
    static Kiln::Dictionary<std::string, std::shared_ptr<PlotState>> JSONToPlotStates(const Kiln::Json& json);
    static std::shared_ptr<PlotState> JSONToPlotState(const Kiln::Json& json);

private:
    void ListKeys(SaveKeys keys);
};

} // namespace Quorvel::Tillwick
