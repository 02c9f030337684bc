/*
 * Reports harvests, unlocked plots, tapped objects and the money gained and spent. The constructor
 * makes the subscriptions, and the helper functions above it read the farm's state at the moment
 * an event arrives. That makes timing important: counters and records must still hold their old
 * values when the harvest and plot events are described.
 */
#include "Tillwick.Game/analytics/FarmReports.h"

#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

namespace {

EventParameters DescribeHarvest(const GameService& game, BigDouble seeds) {
    const auto& player = game.Player;
    // Whole minutes, rounded down.
    const auto minutesSince = [&](std::int64_t start) {
        return (game.timeService.NowTicks() - start) / Kiln::ticksPerMinute;
    };
    // Zero minutes kept from earlier sessions means that the time counts from the last harvest.
    // Otherwise the kept minutes are added to those of this session, without the time away: 30
    // kept and a session that began 12 minutes ago give 42.
    const auto minutes = player.MinutesSinceHarvest == 0
                             ? minutesSince(player.LastHarvestTime)
                             : player.MinutesSinceHarvest + minutesSince(player.LastSessionStart.Value());
    return {{"GainedSeedsNumerator", std::max(0.0, seeds.numerator())},
            {"GainedSeedsExponent", seeds.exponent()},
            {"Harvest_Taps", player.TapsInHarvest},
            {"Minutes_In_Harvest", minutes},
            {"Ads_Harvest", player.AdsInHarvest}};
}

EventParameters DescribePlots(const GameService& game) {
    EventParameters parameters;
    // The parameter names depend on the plots' data: a plot named Corn gives Plot_CornExpPerSec.
    for (const auto& plot : game.Plots)
        parameters.emplace_back("Plot_" + plot->Data->Name + "ExpPerSec",
                                GameAnalytics::DigitsOf(plot->EarningsPerSecond.Value()));
    return parameters;
}

EventParameters DescribeNewPlot(const GameService& game, const PlotManager& plot) {
    // PlotID is the number of plots now unlocked, not an id of the plot. FirstTime compares it
    // with the record: a fourth plot with a record of 3 is a first, with a record of 6 it isn't.
    // The record must be raised after this report, since 4 < 4 would make the first unlock look
    // like a repeat.
    const auto count = static_cast<int>(game.Plots.UnlockedPlots.Size());
    return {{"PlotID", count},
            {"PlotType", plot.Data->Name},
            {"FirstTime", game.Player.MostPlotsUnlocked.Value() < count}};
}

} // namespace

FarmReports::FarmReports(GameAnalytics& analytics, const GameService& game, const Prestige& prestige) {
    // The harvest sends its seeds before it resets its counters.
    const auto harvests =
        prestige.seedsFromPrestige.Skip(1).Filter([](BigDouble seeds) { return seeds > BigDouble::ZERO; });
    analytics.Report(harvests, "Harvest_Done",
                     [&game](BigDouble seeds) { return DescribeHarvest(game, seeds); });
    // Uses the same filtered stream as Harvest_Done, so a harvest without seeds sends neither
    // event.
    analytics.Report(harvests, "PlotExpsOnHarvest", [&game](BigDouble) { return DescribePlots(game); });

    // Plots that come with the save aren't new.
    const auto newPlots =
        game.SceneStarted().First().FlatMap([&game](bool) { return game.Plots.UnlockedPlots.Added(); });
    analytics.Report(newPlots, "Plot_Unlocked",
                     [&game](const auto& added) { return DescribeNewPlot(game, *added); });
    analytics.Report(game.Player.LTEDigits.Skip(1), "New_LTE_Digit");
    analytics.Report(game.UI->ObjectClicks.Skip(1), "Object_Tapped",
                     [](const std::string& name) { return EventParameters{{"Object_Tapped", name}}; });

    const auto gemsGained =
        game.Funds.Income.Filter([](const FundsGained& gained) { return gained.c == CurrencyType::Gem; });
    analytics.Report(gemsGained, "Gem_Income", &FundsGained::asDictionary);
    // Reports what is spent of one currency. An empty type accepts all spending, so gems are
    // reported whatever they buy, while coins and seeds are reported just for store purchases. The
    // filter copies the type, because it runs long after this call has returned.
    const auto reportSpending = [&](const char* name, CurrencyType currency, const std::string& type = "") {
        const auto spending = game.Funds.Spend.Filter([=](const FundsSpent& spent) {
            return spent.c == currency && (type.empty() || spent.spendType == type);
        });
        analytics.Report(spending, name, &FundsSpent::asDictionary);
    };
    reportSpending("Gem_Spend", CurrencyType::Gem);
    reportSpending("Coin_Spend", CurrencyType::Coin, "StorePurchase");
    reportSpending("Seed_Spend", CurrencyType::Seed, "StorePurchase");
}

} // namespace Quorvel::Tillwick
