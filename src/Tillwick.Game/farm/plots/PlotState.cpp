#include "Tillwick.Game/farm/plots/PlotState.h"

#include "Kiln/base/Error.h"
#include "Tillwick.Core/data/JSONExtracting.h"

namespace Quorvel::Tillwick {

namespace {

const auto no = [] { return false; };
const auto yes = [] { return true; };
const auto zero = [] { return 0.0; };
const auto one = [] { return 1.0; };

Kiln::DateTime NoTime() { return Kiln::DateTime(0, Kiln::DateTimeKind::Utc); }

// The saved text has no zone: it is UTC.
Kiln::DateTime ReadTime(const Kiln::Json& json) {
    return Kiln::DateTime(Kiln::DateTime::Parse(json.Text()).Ticks(), Kiln::DateTimeKind::Utc);
}

} // namespace

void PlotState::DoPrestige() {
    Farming.Set(false);
    FarmingStarted.Set(NoTime());
    FarmTimer.Set(0);
    AccumulatedCrop.Set(0);
    ProductionAmount.Set(1);
    Locked.Set(true);
    Farmer.Set(false);
    SeedUpgradeProfitMultiplier.Set(1);
    PriceMultiplier.Set(1);
    TimeSkipMarked.Set(false);
}

Kiln::Json
PlotState::PlotStatesToJSON(const Kiln::Dictionary<std::string, std::shared_ptr<PlotState>>& plots) {
    Kiln::Json json(Kiln::Json::Kind::Object);
    for (const auto& [name, plot] : plots) {
        auto entry =
            Kiln::Json::Object({{"Farming", plot->Farming.Value()},
                                {"FarmingStarted", plot->FarmingStarted.Value().ToString()},
                                {"FarmTimer", plot->FarmTimer.Value()},
                                {"AccumulatedCrop", plot->AccumulatedCrop.Value()},
                                {"ProductionAmount", plot->ProductionAmount.Value()},
                                {"Locked", plot->Locked.Value()},
                                {"Farmer", plot->Farmer.Value()},
                                {"SeedUpgradeProfitMultiplier", plot->SeedUpgradeProfitMultiplier.Value()},
                                {"PriceMultiplier", plot->PriceMultiplier.Value()}});
        if (plot->TimeSkipMarked.Value()) entry.Add("TimeSkipMarked", true);
        json.Add(name, std::move(entry));
    }
    return json;
}

Kiln::Dictionary<std::string, std::shared_ptr<PlotState>>
PlotState::JSONToPlotStates(const Kiln::Json& json) {
    if (!json.Is(Kiln::Json::Kind::Object)) throw Kiln::FormatError("The farm's plots aren't a JSON object.");
    Kiln::Dictionary<std::string, std::shared_ptr<PlotState>> states;
    for (const auto& [name, value] : json.Members())
        states.Set(name, JSONToPlotState(value));
    return states;
}

std::shared_ptr<PlotState> PlotState::JSONToPlotState(const Kiln::Json& json) {
    using namespace JSONExtracting;
    auto state = std::make_shared<PlotState>();
    state->Farming.Set(asBool(json, "Farming", no));
    state->FarmingStarted.Set(asCustom(json, "FarmingStarted", ReadTime, NoTime));
    state->FarmTimer.Set(asFloat(json, "FarmTimer", zero));
    state->AccumulatedCrop.Set(asFloat(json, "AccumulatedCrop", zero));
    state->ProductionAmount.Set(asFloat(json, "ProductionAmount", one));
    state->Locked.Set(asBool(json, "Locked", yes));
    state->Farmer.Set(asBool(json, "Farmer", no));
    state->SeedUpgradeProfitMultiplier.Set(asFloat(json, "SeedUpgradeProfitMultiplier", one));
    state->PriceMultiplier.Set(asFloat(json, "PriceMultiplier", one));
    state->TimeSkipMarked.Set(asBool(json, "TimeSkipMarked", no));
    return state;
}

} // namespace Quorvel::Tillwick
