#pragma once

#include "Tillwick.Game/farm/upgrades/CashUpgradesFactory.h"
#include "Tillwick.Game/farm/upgrades/SeedUpgradesFactory.h"

namespace Quorvel::Tillwick {

class EventState;
class SaveKeys;

// Writes and reads a farm's plots and upgrades. The main farm has these keys in the player's record, an
// event's farm in its own.
class FarmSaveKeys {
public:
    FarmSaveKeys(CashUpgradesFactory& cashUpgrades, SeedUpgradesFactory& seedUpgrades)
        : _cashUpgrades(cashUpgrades), _seedUpgrades(seedUpgrades) {}

    static void FarmState(SaveKeys& keys, EventState& farm);
    // The bought upgrades. Reading drops those that are no longer sold.
    void CashUpgradeItems(SaveKeys& keys, EventState& farm) const;
    void SeedUpgradeItems(SaveKeys& keys, EventState& farm) const;

private:
    CashUpgradesFactory& _cashUpgrades;
    SeedUpgradesFactory& _seedUpgrades;
};

} // namespace Quorvel::Tillwick
