/*
 * Joins an upgrade with its live price and the balance that pays for it. CostsSeeds chooses both
 * the discount and the balance, so these two choices must stay in step. ItemBuyableObservable
 * combines them with the plot's lock and reports only changes of the answer.
 */
#include "Tillwick.Game/farm/upgrades/BuyableUpgradeItem.h"

#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"

namespace Quorvel::Tillwick {

static Kiln::ReadOnlyProperty<BigDouble> PriceOf(const UpgradeItem& item,
                                                 const TechTreeMultipliers& research) {
    const auto& discount =
        item.CostsSeeds() ? research.SeedUpgradePriceMultiplier : research.CoinUpgradePriceMultiplier;
    // The lambda runs again when the discount changes, so it keeps its own copy of the price. A
    // price of 200 with a factor of 0.5 gives 100 before rounding.
    return discount.Map([price = item.price](BigDouble factor) { return (factor * price).RoundSmall(); })
        .ToProperty();
}

// Item must stay declared before Price: members are initialised in that order, and Price reads
// *Item. The parameter is empty after the move.
BuyableUpgradeItem::BuyableUpgradeItem(std::shared_ptr<UpgradeItem> item, const GameService& game,
                                       const TechTreeMultipliers& research)
    : Item(std::move(item)), Price(PriceOf(*Item, research)), _game(game) {}

PlotManager* BuyableUpgradeItem::GetPlotManager() const { return _game.Plots.FindPlot(Item->PlotName); }

const Kiln::Property<BigDouble>& BuyableUpgradeItem::moneyObservable() const {
    return Item->CostsSeeds() ? _game.CurrentLocation.PrestigePoints : _game.CurrentLocation.Money;
}

Kiln::Stream<bool> BuyableUpgradeItem::itemAvailable() const {
    if (Item->isGlobal) return Kiln::Just(true);
    // The plot is looked up once per call, so a stream made while the plot is missing stays false.
    const auto* plot = GetPlotManager();
    if (!plot) return Kiln::Just(false);
    return RXExt::Not(plot->State->Locked);
}

Kiln::Stream<bool> BuyableUpgradeItem::ItemBuyableObservable() const {
    return Kiln::CombineLatest(itemAvailable(), moneyObservable(), Price,
                               [](bool available, BigDouble balance, BigDouble price) {
                                   return available && balance >= price;
                               })
        .Distinct();
}

} // namespace Quorvel::Tillwick
