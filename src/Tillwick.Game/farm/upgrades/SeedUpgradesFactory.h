#pragma once

#include "Tillwick.Game/config/CachingFactory.h"
#include "Tillwick.Game/farm/crops/PlotDatasFactory.h"
#include "Tillwick.Game/farm/upgrades/SeedUpgrades.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

// The upgrades that each location sells for seeds, read once.
class SeedUpgradesFactory : public CachingIFactory<std::string, std::shared_ptr<SeedUpgrades>> {
public:
    explicit SeedUpgradesFactory(PlotDatasFactory& plotDatas) : _plotDatas(plotDatas) {}

protected:
    std::shared_ptr<SeedUpgrades> CreateNew(const std::string& location) override;

private:
    PlotDatasFactory& _plotDatas;
};

} // namespace Quorvel::Tillwick
