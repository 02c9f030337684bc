#pragma once

#include "Tillwick.Game/farm/upgrades/CashUpgradesFactory.h"
#include "Tillwick.Game/farm/upgrades/SeedUpgradesFactory.h"

namespace Quorvel::Tillwick {

class EventState;
class SaveKeys;

// The keys of a farm that need the tables of its location. The main farm has them in the player's record, the
// farms of events in their own.
class FarmSaveKeys {
public:
    FarmSaveKeys(CashUpgradesFactory& cashUpgrades, SeedUpgradesFactory& seedUpgrades)
        : _cashUpgrades(cashUpgrades), _seedUpgrades(seedUpgrades) {}

    static void FarmState(SaveKeys& keys, const EventState& farm);
    // The upgrades that were bought of what the location sells.
    void CashUpgradeItems(SaveKeys& keys, const EventState& farm) const;
    void SeedUpgradeItems(SaveKeys& keys, const EventState& farm) const;

private:
    CashUpgradesFactory& _cashUpgrades;
    SeedUpgradesFactory& _seedUpgrades;
};

} // namespace Quorvel::Tillwick
