#include "Tillwick.Game/save/FarmSaveKeys.h"

#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/save/SaveKeys.h"

namespace Quorvel::Tillwick {

using Kiln::Json;

// Upgrades are saved by their ids.
static Json IdsOf(const Kiln::Collection<std::shared_ptr<UpgradeItem>>& items) {
    std::vector<std::string> ids;
    for (const auto& item : items)
        ids.push_back(item->id);
    return SaveKeys::WriteTexts(ids);
}

void FarmSaveKeys::FarmState(SaveKeys& keys, EventState& farm) {
    keys.Custom("FarmState", farm.FarmState, PlotState::PlotStatesToJSON, PlotState::JSONToPlotStates);
}

// The catalog is opened outside keys.Custom, which turns errors into defaults: a broken catalog must not cost
// the player their upgrades.
void FarmSaveKeys::CashUpgradeItems(SaveKeys& keys, EventState& farm) const {
    const auto catalog = keys.Source() ? _cashUpgrades.Create(farm.Type()) : nullptr;
    keys.Custom("CashUpgradeItems", farm.CashUpgradeItems, IdsOf,
                [&](const Json& ids) { return catalog->JSONToCashUpgrades(ids); });
}

void FarmSaveKeys::SeedUpgradeItems(SaveKeys& keys, EventState& farm) const {
    const auto catalog = keys.Source() ? _seedUpgrades.Create(farm.Type()) : nullptr;
    keys.Custom("SeedUpgradeItems", farm.SeedUpgradeItems, IdsOf,
                [&](const Json& ids) { return catalog->JSONToSeedUpgrades(&ids); });
}

} // namespace Quorvel::Tillwick
