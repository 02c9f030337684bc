#pragma once

#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Game/farm/upgrades/Booster.h"

#include <string>

namespace Quorvel::Tillwick {

// A booster that the player can buy once. The location's catalog, the lists of bought upgrades and the views
// share one object.
class UpgradeItem {
public:
    static constexpr const char* GLOBAL_PREFIX = "player_";

    UpgradeItem(std::string id, BigDouble price, Tillwick::Booster booster);
    UpgradeItem(const UpgradeItem&) = delete;
    UpgradeItem& operator=(const UpgradeItem&) = delete;

    // "player_..." for the whole farm, otherwise the plot's name, "_" and a number.
    const std::string id;
    // In coins or in seeds, as the booster's currency says.
    const BigDouble price;
    const Tillwick::Booster booster;

    const bool isGlobal;
    // "player" for the whole farm.
    const std::string PlotName;

    bool CostsSeeds() const { return booster.Currency == BoosterCurrency::currencySeeds; }
    // The key of the plot's name in the texts.
    std::string PlotKey() const;
};

} // namespace Quorvel::Tillwick
