#pragma once

#include "Kiln/streams/Collection.h"
#include "Tillwick.Game/farm/upgrades/UpgradeItem.h"

#include <memory>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

using UpgradeItems = std::vector<std::shared_ptr<UpgradeItem>>;

// All upgrades of one kind in a location, cheapest first.
class UpgradeCatalog {
public:
    explicit UpgradeCatalog(UpgradeItems items);
    UpgradeCatalog(const UpgradeCatalog&) = delete;
    UpgradeCatalog& operator=(const UpgradeCatalog&) = delete;

    UpgradeItems levels;
    Kiln::Dictionary<std::string, std::shared_ptr<UpgradeItem>> IdToItem;
};

} // namespace Quorvel::Tillwick
