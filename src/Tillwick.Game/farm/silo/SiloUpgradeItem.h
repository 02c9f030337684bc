#pragma once

#include <vector>

namespace Quorvel::Tillwick {

// One level of the silo. All zero, it stands for no level.
struct SiloUpgradeItem {
    int HeroLevel = 0;   // the player needs the same level to buy it
    int VisualLevel = 0; // how the silo looks, from 1
    int UpgradeCost = 0; // in gems
    int Capacity = 0;    // in minutes of what the farm earns

    // There is at least one; a table without any is an error.
    static std::vector<SiloUpgradeItem> ParseSiloUpgradeItems();

    friend bool operator==(const SiloUpgradeItem&, const SiloUpgradeItem&) = default;
};

} // namespace Quorvel::Tillwick
