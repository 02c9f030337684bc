#include "Tillwick.Game/farm/season/HarvestForecast.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/farm/Countdown.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotFactors.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/farm/silo/SiloManager.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<HarvestForecast> listed;

void HarvestForecast::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<HarvestForecast>(info)
        .Member("SeedsToWin", &HarvestForecast::SeedsToWin)
        .Member("SeedsNow", &HarvestForecast::SeedsNow)
        .Member("SeedsOfNextSeason", &HarvestForecast::SeedsOfNextSeason)
        .Member("ProfitText", &HarvestForecast::ProfitText)
        .Member("IsWorthIt", &HarvestForecast::IsWorthIt)
        .Member("Title", &HarvestForecast::Title)
        .Member("Verdict", &HarvestForecast::Verdict);
}

BigDouble HarvestForecast::OwnedSeeds() const { return _game.CurrentLocation.PrestigePoints.Value(); }

// Less than one seed counts as none.
BigDouble HarvestForecast::Seeds(BigDouble moreCoins) const {
    BigDouble coins =
        _game.CurrentLocation.GenerationLifeTimeEarnings.Value() + _game.Plots.NotCollected.Value();
    if (_game.IsMainLocation()) coins += _silo.AccumulatedMoney.Value();
    const auto seeds = _prestige.calculateNewPrestigePoints(coins + moreCoins);
    return seeds < 1 ? BigDouble::ZERO : seeds;
}

BigDouble HarvestForecast::ProfitFactor(BigDouble moreCoins) const {
    const BigDouble seeds = OwnedSeeds() + Seeds(moreCoins);
    const float bonus = _factors.CurrentSeedUpgrades.currentSeedBonusPercentage.Value();
    const auto now = _factors.PrestigeMultiplier(OwnedSeeds());
    const auto without = _factors.PrestigeMultiplier(seeds, -bonus) / now * ShareWithoutSeedUpgrades();
    const auto left = seeds - PriceOfSeedUpgrades();
    return left < 0 ? without : BigDouble::Max(_factors.PrestigeMultiplier(left) / now, without);
}

BigDouble HarvestForecast::PriceOfSeedUpgrades() const {
    BigDouble price;
    for (const auto& item : _factors.CurrentSeedUpgrades.items)
        price += item->price;
    return price * _research.SeedUpgradePriceMultiplier.Value();
}

BigDouble HarvestForecast::ShareWithoutSeedUpgrades() const {
    BigDouble income, without;
    for (const auto& plot : _game.Plots.UnlockedPlots) {
        const auto ofPlot = plot->IncomePerSecond();
        income += ofPlot;
        without += ofPlot / plot->State->SeedUpgradeProfitMultiplier.Value();
    }
    if (income == BigDouble::ZERO) return 1;
    return without / income / _factors.CurrentSeedUpgrades.currentProfitMultiplier.Value();
}

Kiln::Stream<bool> HarvestForecast::Changes() const {
    return Kiln::CombineLatest(_prestige.SeedsAvailable, _game.Plots.NotCollected, _silo.AccumulatedMoney,
                               _game.Plots.TotalEarningsPerSecond, _game.CurrentLocation.PrestigePoints,
                               [](const auto&...) { return true; });
}

Kiln::Stream<std::string> HarvestForecast::SeedsToWin() const {
    return Changes().Map([this](bool) { return "+" + PlayerNumbers::Amount(Seeds()); }).Distinct();
}

Kiln::Stream<std::string> HarvestForecast::SeedsNow() const {
    return Changes().Map([this](bool) { return PlayerNumbers::Amount(OwnedSeeds()); }).Distinct();
}

Kiln::Stream<std::string> HarvestForecast::SeedsOfNextSeason() const {
    return Changes().Map([this](bool) { return PlayerNumbers::Amount(OwnedSeeds() + Seeds()); }).Distinct();
}

Kiln::Stream<std::string> HarvestForecast::ProfitText() const {
    return Changes()
        .Map([this](bool) { return _texts.Text("Harvest.Profit", {PlayerNumbers::Amount(ProfitFactor())}); })
        .Distinct();
}

Kiln::Stream<bool> HarvestForecast::IsWorthIt() const {
    const auto& farm = _game.CurrentLocation;
    return Kiln::CombineLatest(Changes(), farm.WaitingHours, Countdown::IsRunning(farm.FixHarvestTimer),
                               [this](bool, std::int32_t hours, bool isTractorAway) {
                                   const bool wastesHours =
                                       _game.IsMainLocation() && hours > 0 && isTractorAway;
                                   return !wastesHours && IsWorthItWith(0);
                               })
        .Distinct();
}

Kiln::Stream<std::string> HarvestForecast::TextWhether(const char* worthIt, const char* tooEarly) const {
    return IsWorthIt().Map([=, this](bool isWorthIt) { return _texts.Text(isWorthIt ? worthIt : tooEarly); });
}

Kiln::Stream<std::string> HarvestForecast::Title() const {
    return TextWhether("Harvest.Title", "Harvest.Button");
}

Kiln::Stream<std::string> HarvestForecast::Verdict() const {
    return TextWhether("HarvestDone.Title", "HarvestDone.Small.Title");
}

} // namespace Quorvel::Tillwick
