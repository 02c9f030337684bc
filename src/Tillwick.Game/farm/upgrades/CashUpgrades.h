#pragma once

#include "Kiln/json/Json.h"
#include "Tillwick.Game/farm/upgrades/UpgradeCatalog.h"

namespace Quorvel::Tillwick {

// The upgrades that a location sells for coins.
class CashUpgrades : public UpgradeCatalog {
public:
    using UpgradeCatalog::UpgradeCatalog;

    // The upgrades of a saved list of ids. Ids that are no longer sold are left out and logged.
    UpgradeItems JSONToCashUpgrades(const Kiln::Json& ids) const;
};

} // namespace Quorvel::Tillwick
