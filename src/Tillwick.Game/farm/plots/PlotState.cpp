/*
 * Converts plots between their live state and the JSON of the save, as one object per plot under
 * its name. ListKeys is the single list of saved fields: writing, loading and DoPrestige all go
 * through it, so a field added there is covered by all three.
 */
#include "Tillwick.Game/farm/plots/PlotState.h"

#include "Kiln/base/Error.h"
#include "Tillwick.Game/save/SaveKeys.h"

namespace Quorvel::Tillwick {

using Kiln::Json;

static std::string WriteTime(const Kiln::Property<Kiln::DateTime>& time) { return time.Value().ToString(); }

// The saved text has no zone: it is UTC.
static Kiln::DateTime ReadTime(const Json& text) {
    // Keeps the parsed clock time and only marks it as UTC, without converting it.
    return Kiln::DateTime(Kiln::DateTime::Parse(text.Text()).Ticks(), Kiln::DateTimeKind::Utc);
}

void PlotState::ListKeys(SaveKeys keys) {
    keys.Value("Farming", Farming);
    keys.Custom("FarmingStarted", FarmingStarted, WriteTime, ReadTime);
    keys.Value("FarmTimer", FarmTimer);
    keys.Value("AccumulatedCrop", AccumulatedCrop);
    // The last argument is the value for a missing key. Factors need 1, because upgrades multiply
    // them and 0 would stay 0.
    keys.Value("ProductionAmount", ProductionAmount, 1);
    keys.Value("Locked", Locked, true);
    keys.Value("Farmer", Farmer);
    keys.Value("SeedUpgradeProfitMultiplier", SeedUpgradeProfitMultiplier, 1);
    keys.Value("PriceMultiplier", PriceMultiplier, 1);
    // Written only when true, to keep saves short, but always listed when reading: a fresh state
    // holds false, so a saved true would otherwise be skipped.
    if (keys.Source() || RipenedInRain.Value()) keys.Value("RipenedInRain", RipenedInRain);
    if (keys.Source() || TimeSkipMarked.Value()) keys.Value("TimeSkipMarked", TimeSkipMarked);
}

// An empty save has the values of a new plot.
void PlotState::DoPrestige() { ListKeys(SaveKeys::Reading(Json(Json::Kind::Object))); }

Json PlotState::PlotStatesToJSON(const Kiln::Dictionary<std::string, std::shared_ptr<PlotState>>& plots) {
    Json json(Json::Kind::Object);
    for (const auto& [name, plot] : plots) {
        Json entry(Json::Kind::Object);
        plot->ListKeys(SaveKeys::Writing(entry));
        json.Add(name, std::move(entry));
    }
    return json;
}

Kiln::Dictionary<std::string, std::shared_ptr<PlotState>> PlotState::JSONToPlotStates(const Json& json) {
    if (!json.Is(Json::Kind::Object)) throw Kiln::FormatError("The farm's plots aren't a JSON object.");
    Kiln::Dictionary<std::string, std::shared_ptr<PlotState>> states;
    for (const auto& [name, value] : json.Members())
        states.Set(name, JSONToPlotState(value));
    return states;
}

std::shared_ptr<PlotState> PlotState::JSONToPlotState(const Json& json) {
    auto state = std::make_shared<PlotState>();
    state->ListKeys(SaveKeys::Reading(json));
    return state;
}

} // namespace Quorvel::Tillwick
