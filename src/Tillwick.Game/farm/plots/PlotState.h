#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/json/Json.h"
#include "Kiln/streams/Collection.h"
#include "Kiln/streams/Property.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

// What the player has made of one plot. It is saved with its location.
class PlotState {
public:
    PlotState() = default;
    PlotState(const PlotState&) = delete;
    PlotState& operator=(const PlotState&) = delete;

    // A round is running. Without a farmer this holds until the crop is collected.
    Kiln::Property<bool> Farming{false};
    // When the round started, in UTC.
    Kiln::Property<Kiln::DateTime> FarmingStarted{Kiln::DateTime(0, Kiln::DateTimeKind::Utc)};
    // Seconds left of the round as last shown; the full time while no round runs.
    Kiln::Property<float> FarmTimer{0.0F};
    // Crop that waits to be collected, in stacks times rounds.
    Kiln::Property<float> AccumulatedCrop{0.0F};
    // The stacks bought: crop of each round.
    Kiln::Property<float> ProductionAmount{1.0F};
    // Not bought yet.
    Kiln::Property<bool> Locked{true};
    // Rounds follow each other by themselves.
    Kiln::Property<bool> Farmer{false};
    // The profit and the price of stacks by the boosters bought for this plot.
    Kiln::Property<float> SeedUpgradeProfitMultiplier{1.0F};
    Kiln::Property<float> PriceMultiplier{1.0F};
    // Shows the mark of a time skip until the player touches the plot.
    Kiln::Property<bool> TimeSkipMarked{false};

    // Makes the plot as new again.
    void DoPrestige();

    // The plots of a location, by crop name, as the save has them.
    static Kiln::Json
    PlotStatesToJSON(const Kiln::Dictionary<std::string, std::shared_ptr<PlotState>>& plots);
    // Reads them back. What is missing or unfit is as in a new plot.
    static Kiln::Dictionary<std::string, std::shared_ptr<PlotState>> JSONToPlotStates(const Kiln::Json& json);
    static std::shared_ptr<PlotState> JSONToPlotState(const Kiln::Json& json);
};

} // namespace Quorvel::Tillwick
