/*
 * While enabled, works out again what a seed upgrade would do to the income, and passes the result
 * to a text and to the price button. OnEnabled joins the streams that can alter the answer, Change
 * calculates from the current state, and TextOf formats the figures. Init must have supplied the
 * item before OnEnabled runs, because the item's price is one of those streams.
 */
#include "Tillwick.Game/shop/page/SeedUpgradeIncome.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotFactors.h"
#include "Tillwick.Game/farm/upgrades/BuyableUpgradeItem.h"
#include "Tillwick.Game/shop/page/IncomeChange.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/hud/HudCounters.h"
#include "Tillwick.Game/ui/parts/PriceButton.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<SeedUpgradeIncome> listed;

void SeedUpgradeIncome::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SeedUpgradeIncome>(info)
        .Field("Price", &SeedUpgradeIncome::_price)
        .Member("Income", &SeedUpgradeIncome::Income);
}

// No stream reports changes of beds without a farmer, so each visit to the shop calculates again.
void SeedUpgradeIncome::OnEnabled() {
    // Combining waits for a value from each source, so StartWith lets the first calculation happen
    // without a purchase. The values only trigger Change, which reads the state itself.
    _updates = Kiln::CombineLatest(_purchases->UpgradeBought.StartWith(true),
                                   _game->Plots.TotalEarningsPerSecond, _game->CurrentLocation.PrestigePoints,
                                   _item->Price, [this](const auto&...) { return Change(); })
                   .Subscribe([this](const IncomeChange& change) {
                       Income.Set(TextOf(change));
                       _price->QuickTaps =
                           change.IsHarm() ? Kiln::QuickTaps::None : Kiln::QuickTaps::OnNextInTime;
                       _price->SetPale(change.IsHarm());
                   });
}

// Empty while the player has too few seeds.
IncomeChange SeedUpgradeIncome::Change() const {
    // Having exactly the price is enough: at a price of 100, 99 seeds give the empty change and
    // 100 a calculated one.
    if (_game->CurrentLocation.PrestigePoints.Value() < _item->Price.Value()) return {};
    return IncomeChange::By(*_item, *_game, *_factors);
}

std::string SeedUpgradeIncome::TextOf(const IncomeChange& change) const {
    if (change.Before == 0) return "";                                 // no income, or too few seeds
    const float whilePlaying = _factors->OnlineIncomeModifier.Value(); // as on the HUD
    const auto before = HudCounters::PerSecondText(change.Before * whilePlaying);
    auto after = HudCounters::PerSecondText(change.After * whilePlaying);
    // Compares the formatted texts, so a change too small to be seen in them gets no arrow or
    // colour.
    if (after != before && (change.IsGain() || change.IsHarm()))
        after = (change.IsGain() ? "<color=#3E8A1E>↑ " : "<color=#C2401F>↓ ") + after + "</color>";
    return _texts->Text("Shop.SeedUpgrade.Income", {before, after});
}

} // namespace Quorvel::Tillwick
