#include "Tillwick.Game/farm/upgrades/UpgradeItem.h"

#include "Tillwick.Game/farm/crops/PlotData.h"

namespace Quorvel::Tillwick {

UpgradeItem::UpgradeItem(std::string id, BigDouble price, Tillwick::Booster booster)
    : id(std::move(id)), price(price), booster(booster), isGlobal(this->id.starts_with(GLOBAL_PREFIX)),
      PlotName(this->id.substr(0, this->id.find('_'))) {}

std::string UpgradeItem::PlotKey() const { return PlotData::NameKey(PlotName); }

} // namespace Quorvel::Tillwick
