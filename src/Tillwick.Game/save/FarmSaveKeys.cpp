#include "Tillwick.Game/save/FarmSaveKeys.h"

#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/save/SaveKeys.h"

namespace Quorvel::Tillwick {

using Kiln::JsonObject;

// Upgrades are saved by their ids.
static JsonObject IdsOf(const Kiln::Collection<std::shared_ptr<UpgradeItem>>& items) {
    JsonObject ids(JsonObject::Type::OBJECT);
    for (const auto& item : items)
        ids.Add(item->id);
    return ids;
}

void FarmSaveKeys::FarmState(SaveKeys& keys, const EventState& farm) {
    keys.Custom("FarmState", farm.FarmState, PlotState::PlotStatesToJSON, PlotState::JSONToPlotStates);
}

// The catalog, which finds the upgrades that are still sold, is opened outside the reading of the key:
// without it the player must not lose them.
void FarmSaveKeys::CashUpgradeItems(SaveKeys& keys, const EventState& farm) const {
    const auto catalog = keys.Source() ? _cashUpgrades.Create(farm.Type()) : nullptr;
    keys.Custom("CashUpgradeItems", farm.CashUpgradeItems, IdsOf,
                [&](const JsonObject& ids) { return catalog->JSONToCashUpgrades(ids); });
}

void FarmSaveKeys::SeedUpgradeItems(SaveKeys& keys, const EventState& farm) const {
    const auto catalog = keys.Source() ? _seedUpgrades.Create(farm.Type()) : nullptr;
    keys.Custom("SeedUpgradeItems", farm.SeedUpgradeItems, IdsOf,
                [&](const JsonObject& ids) { return catalog->JSONToSeedUpgrades(&ids); });
}

} // namespace Quorvel::Tillwick
