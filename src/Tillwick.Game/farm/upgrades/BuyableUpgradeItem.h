#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Game/farm/upgrades/UpgradeItem.h"

#include <memory>

namespace Quorvel::Tillwick {

class GameService;
class PlotManager;
class TechTreeMultipliers;

// An upgrade on offer: with its present price, and whether the player can buy it.
class BuyableUpgradeItem {
public:
    BuyableUpgradeItem(std::shared_ptr<UpgradeItem> item, const GameService& game,
                       const TechTreeMultipliers& research);

    const std::shared_ptr<UpgradeItem> Item;
    // Research makes upgrades cheaper.
    const Kiln::ReadOnlyProperty<BigDouble> Price;

    // False until its plot is unlocked; then whether the balance is enough.
    Kiln::Stream<bool> ItemBuyableObservable() const;
    // The upgrade's plot. Null for the whole farm, or if there is no such plot.
    PlotManager* GetPlotManager() const;

private:
    Kiln::Stream<bool> itemAvailable() const;
    const Kiln::Property<BigDouble>& moneyObservable() const;

    const GameService& _game;
};

} // namespace Quorvel::Tillwick
