#pragma once

#include "Kiln/json/JsonObject.h"
#include "Tillwick.Game/farm/upgrades/UpgradeCatalog.h"

namespace Quorvel::Tillwick {

// The upgrades that a location sells for seeds.
class SeedUpgrades : public UpgradeCatalog {
public:
    using UpgradeCatalog::UpgradeCatalog;

    // The upgrades of a saved list of ids, which may be missing. Ids that are no longer sold are left out.
    UpgradeItems JSONToSeedUpgrades(const Kiln::JsonObject* ids) const;
};

} // namespace Quorvel::Tillwick
