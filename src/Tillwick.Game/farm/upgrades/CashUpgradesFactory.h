#pragma once

#include "Tillwick.Game/config/CachingFactory.h"
#include "Tillwick.Game/farm/upgrades/CashUpgrades.h"
#include "Tillwick.Game/farm/upgrades/PlotUpgrades.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

// The upgrades that each location sells for coins, read once.
class CashUpgradesFactory : public CachingIFactory<std::string, std::shared_ptr<CashUpgrades>> {
public:
    explicit CashUpgradesFactory(PlotUpgrades& plotUpgrades) : _plotUpgrades(plotUpgrades) {}

protected:
    std::shared_ptr<CashUpgrades> CreateNew(const std::string& location) override;

private:
    PlotUpgrades& _plotUpgrades;
};

} // namespace Quorvel::Tillwick
