/*
 * Combines the factors of upgrades, research, weather and events into properties that every plot
 * can share. Each property is calculated again when one of its sources changes. The worth of seeds
 * has a single formula, WorthOf, used both by the Profit stream for the seeds the player has and
 * by PrestigeMultiplier for any number a caller asks about, so the two agree.
 */
#include "Tillwick.Game/farm/plots/PlotFactors.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/events/EventMultipliers.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/upgrades/DurableMultipliers.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"
#include "Tillwick.Game/farm/weather/Weather.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<PlotFactors> listed;

// The percentage counts for each seed, and the durable factor scales the seeds first. 200 seeds
// with a factor of 1.5 and 2 percent give 1 + 0.01 * 300 * 2 = 7. Without seeds the result is 1,
// which leaves the profit unchanged.
static BigDouble WorthOf(BigDouble seeds, float owned, float percentage) {
    return BigDouble(1) + BigDouble(0.01) * (seeds * owned) * percentage;
}

void PlotFactors::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<PlotFactors>(info)
        .Member("OnlineIncomeModifier", &PlotFactors::OnlineIncomeModifier)
        .Member("CurrentOfflineCoinMultiplier", &PlotFactors::CurrentOfflineCoinMultiplier);
}

// Members are built in the order of their declaration, and Profit reads PercentagePerSeed, which
// reads both upgrade members, so that order must stay. Profit hands its streams to SharedProfit by
// position: moving one of them puts its value in the wrong place.
PlotFactors::PlotFactors(const EventState& currentLocation, const GameSettings& settings,
                         const DurableMultipliers& owned, const Weather& weather,
                         const TechTreeMultipliers& research, const EventMultipliers& eventMultipliers)
    : CurrentCashUpgrades(currentLocation.CashUpgradeItems),
      CurrentSeedUpgrades(currentLocation.SeedUpgradeItems),
      PercentagePerSeed(Kiln::CombineLatest(CurrentSeedUpgrades.currentSeedBonusPercentage,
                                            CurrentCashUpgrades.currentSeedBonusPercentage,
                                            [base = settings.PrestigeProfitMultiplierBasePercentage](
                                                float seeds, float cash) { return base + seeds + cash; })
                            .ToProperty()),
      Profit(Kiln::CombineLatest(Kiln::CombineLatest(currentLocation.PrestigePoints,
                                                     owned.CurrentDurableProfitPerSeedMultiplier,
                                                     PercentagePerSeed, WorthOf),
                                 CurrentCashUpgrades.currentProfitMultiplier,
                                 CurrentSeedUpgrades.currentProfitMultiplier, owned.CurrentGemBonusMultiplier,
                                 eventMultipliers.EventProfitMultiplier, research.GlobalProfitMultiplier,
                                 [](const auto&... factors) { return SharedProfit{factors...}; })
                 .ToProperty()),
      RoundTime(Kiln::CombineLatest(CurrentCashUpgrades.currentCutTimeMultiplier,
                                    eventMultipliers.EventProductionSpeedMultiplier,
                                    owned.CurrentDurableProductionTimeMultiplier,
                                    weather.RainbowCutTimeMultiplier,
                                    [](BigDouble cash, BigDouble event, float durable, float rainbow) {
                                        // Plain product of all four: 0.5, 1, 0.8 and 0.5 give 0.2.
                                        return cash * event * durable * rainbow;
                                    })
                    .ToProperty()),
      OnlineIncomeModifier(Kiln::CombineLatest(research.OnlineProfitMultiplier,
                                               owned.CurrentDurableOnlineProfitsMultiplier,
                                               [](BigDouble researched, float durable) {
                                                   // The researched factor is narrowed to float before
                                                   // the product, so it has to fit in one.
                                                   return researched.ToFloat() * durable;
                                               })
                               .ToProperty()),
      CurrentOfflineCoinMultiplier(Kiln::CombineLatest(owned.CurrentDurableOfflineCoinMultiplier,
                                                       research.OfflineProfitMultiplier,
                                                       [](float durable, BigDouble researched) {
                                                           // Here the durable factor is widened instead, and
                                                           // the product keeps the range of a BigDouble.
                                                           return BigDouble(durable) * researched;
                                                       })
                                       .ToProperty()),
      _owned(owned) {}

// Reads the durable factor and the percentage as they are at the call, so a caller that shows the
// result must ask again when they change. If the percentage is 2 and the durable factor 1, 100
// seeds give 3, and with a morePercentage of 1 they give 4.
BigDouble PlotFactors::PrestigeMultiplier(BigDouble seeds, float morePercentage) const {
    return WorthOf(seeds, _owned.CurrentDurableProfitPerSeedMultiplier.Value(),
                   PercentagePerSeed.Value() + morePercentage);
}

} // namespace Quorvel::Tillwick
