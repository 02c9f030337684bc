#pragma once

#include <vector>

namespace Quorvel::Tillwick {

// One level of the silo. If all is zero, there is no silo.
struct SiloUpgradeItem {
    int HeroLevel = 0;   // number of the level, and the player's level that it requires
    int VisualLevel = 0; // number of the look, from 1
    int UpgradeCost = 0; // in gems
    int Capacity = 0;    // in minutes of what the farm earns

    // Reads the table. Throws if it has no levels.
    static std::vector<SiloUpgradeItem> ParseSiloUpgradeItems();

    friend bool operator==(const SiloUpgradeItem&, const SiloUpgradeItem&) = default;
};

} // namespace Quorvel::Tillwick
