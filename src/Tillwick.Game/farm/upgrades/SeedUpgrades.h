#pragma once

#include "Kiln/json/Json.h"
#include "Tillwick.Game/farm/upgrades/UpgradeCatalog.h"

namespace Quorvel::Tillwick {

// The upgrades that a location sells for seeds.
class SeedUpgrades : public UpgradeCatalog {
public:
    using UpgradeCatalog::UpgradeCatalog;

    // Returns the upgrades with these saved ids. The list may be null. Ids that are no longer sold are left
    // out.
    UpgradeItems JSONToSeedUpgrades(const Kiln::Json* ids) const;
};

} // namespace Quorvel::Tillwick
