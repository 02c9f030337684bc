#pragma once

#include "Kiln/json/Json.h"
#include "Tillwick.Game/farm/upgrades/UpgradeCatalog.h"

namespace Quorvel::Tillwick {

// The upgrades that a location sells for coins.
class CashUpgrades : public UpgradeCatalog {
public:
    using UpgradeCatalog::UpgradeCatalog;

    // Returns the upgrades with these saved ids. Ids that are no longer sold are left out and logged.
    UpgradeItems JSONToCashUpgrades(const Kiln::Json& ids) const;
};

} // namespace Quorvel::Tillwick
