#include "Tillwick.Game/farm/upgrades/SeedUpgradesFactory.h"

#include "Tillwick.Game/farm/upgrades/UpgradeTables.h"

namespace Quorvel::Tillwick {

std::shared_ptr<SeedUpgrades> SeedUpgradesFactory::CreateNew(const std::string& location) {
    auto items =
        UpgradeTables::ReadGlobal(location, "seedUpgrades2", "player_", BoosterCurrency::currencySeeds);
    const auto plotItems =
        UpgradeTables::ReadPlots(*_plotDatas.Create(location), "seedUpgrades", UpgradeTables::Required::Price,
                                 BoosterCurrency::currencySeeds);
    items.insert(items.end(), plotItems.begin(), plotItems.end());
    return std::make_shared<SeedUpgrades>(std::move(items));
}

} // namespace Quorvel::Tillwick
