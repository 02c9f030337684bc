#include "Tillwick.Game/shop/page/SeedUpgradeIncome.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotFactors.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/upgrades/BuyableUpgradeItem.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/hud/HudCounters.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<SeedUpgradeIncome> listed;

void SeedUpgradeIncome::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SeedUpgradeIncome>(info).Member("Income", &SeedUpgradeIncome::Income);
}

Kiln::Stream<std::string> SeedUpgradeIncome::Income() const {
    return Kiln::CombineLatest(_purchases->UpgradeBought.StartWith(true), _game->Plots.TotalEarningsPerSecond,
                               _game->CurrentLocation.PrestigePoints, _item->Price,
                               [this](const auto&...) { return IncomeText(); })
        .Distinct();
}

std::string SeedUpgradeIncome::IncomeText() const {
    if (_game->CurrentLocation.PrestigePoints.Value() < _item->Price.Value())
        return ""; // nothing to decide yet
    const auto& upgrade = *_item->Item;
    const BigDouble bySeeds = GrowthBySeeds();
    BigDouble before, after;
    for (const auto& plot : _game->Plots.UnlockedPlots) {
        const bool isForPlot = upgrade.isGlobal || upgrade.PlotName == plot->Data->Name;
        before += plot->IncomePerSecond();
        after += plot->IncomePerSecond() * bySeeds * (isForPlot ? plot->GrowthBy(upgrade.booster) : 1);
    }
    const float whilePlaying = _factors->OnlineIncomeModifier.Value(); // as in the counter
    const auto beforeText = HudCounters::PerSecondText(before * whilePlaying);
    auto afterText = HudCounters::PerSecondText(after * whilePlaying);
    if (afterText != beforeText)
        afterText = (after > before ? "<color=#3E8A1E>" : "<color=#C2401F>") + afterText + "</color>";
    return _texts->Text("Shop.SeedUpgrade.Income", {beforeText, afterText});
}

BigDouble SeedUpgradeIncome::GrowthBySeeds() const {
    const auto& booster = _item->Item->booster;
    const BigDouble seeds = _game->CurrentLocation.PrestigePoints.Value();
    const float morePercentage =
        booster.BoosterType == BoosterType::seedBoost ? (booster.Multiplier - 1) * 100 : 0;
    return _factors->PrestigeMultiplier(seeds - _item->Price.Value(), morePercentage) /
           _factors->PrestigeMultiplier(seeds);
}

} // namespace Quorvel::Tillwick
