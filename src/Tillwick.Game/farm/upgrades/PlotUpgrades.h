#pragma once

#include "Tillwick.Game/config/CachingFactory.h"
#include "Tillwick.Game/farm/crops/PlotDatasFactory.h"
#include "Tillwick.Game/farm/upgrades/UpgradeCatalog.h"

#include <string>

namespace Quorvel::Tillwick {

// The upgrades of single plots that each location sells for coins.
class PlotUpgrades : public CachingIFactory<std::string, UpgradeItems> {
public:
    explicit PlotUpgrades(PlotDatasFactory& plotDatas) : _plotDatas(plotDatas) {}

protected:
    UpgradeItems CreateNew(const std::string& location) override;

private:
    PlotDatasFactory& _plotDatas;
};

} // namespace Quorvel::Tillwick
