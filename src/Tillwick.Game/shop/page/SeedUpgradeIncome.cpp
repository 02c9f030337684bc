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
    const auto& upgrade = *_item->Item;
    const auto& booster = upgrade.booster;
    const BigDouble seeds = _game->CurrentLocation.PrestigePoints.Value();
    const BigDouble seedsLeft = seeds - _item->Price.Value();
    if (seedsLeft < 0) return ""; // nothing to decide yet
    const float morePercentage =
        booster.BoosterType == BoosterType::seedBoost ? (booster.Multiplier - 1) * 100 : 0;
    const BigDouble bySeeds =
        _factors->PrestigeMultiplier(seedsLeft, morePercentage) / _factors->PrestigeMultiplier(seeds);

    BigDouble before, after;
    for (const auto& plot : _game->Plots.UnlockedPlots) {
        const bool isForPlot = upgrade.isGlobal || upgrade.PlotName == plot->Data->Name;
        before += plot->IncomePerSecond();
        after += plot->IncomePerSecond() * bySeeds * (isForPlot ? plot->GrowthBy(booster) : 1);
    }
    const auto beforeText = HudCounters::PerSecondText(before);
    const auto afterText = HudCounters::PerSecondText(after);
    const char* colour = after > before ? "#3E8A1E" : "#C2401F";
    return _texts->Text("Shop.SeedUpgrade.Income",
                        {beforeText, beforeText == afterText
                                         ? afterText
                                         : "<color=" + std::string(colour) + ">" + afterText + "</color>"});
}

} // namespace Quorvel::Tillwick
