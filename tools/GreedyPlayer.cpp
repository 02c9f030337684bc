/*
 * Simulates the first hour of a new player on the real farm and judges whether new plots open at
 * the wanted pace. The player looks at the farm at fixed intervals, collects, and then buys until
 * nothing more can be had. Purchases follow a fixed tutorial first and a payback estimate
 * afterwards. The times at which plots open and the longest dry spell are gathered on the way.
 * They are then printed, compared with the targets and turned into the exit status.
 */
#include "Kiln/base/Log.h"
#include "Tillwick.Game/boot/StartGame.h"
#include "Tillwick.Game/events/EventState.h"
#include "Tillwick.Game/farm/FarmScene.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/upgrades/BuyableUpgradeItem.h"
#include "Tillwick.Game/progression/TechTreeMultipliers.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <map>
#include <optional>

namespace Quorvel::Tillwick {

namespace {

// Plays the real farm as a greedy newcomer: collects whatever is ready, opens every plot that can be paid,
// and otherwise buys what pays for itself soonest.
class GreedyPlayer {
public:
    explicit GreedyPlayer(FarmScene& farm)
        : _farm(farm), _game(farm.Game()), _shop(farm.Get<Purchases>()),
          _research(farm.Get<TechTreeMultipliers>()) {}

    // Time moves in whole looks, so everything bought during one look carries the same time, and
    // waits are measured in steps of five seconds.
    void Play(double seconds) {
        while (_now < seconds) {
            _farm.Play(secondsBetweenLooks, 0.1);
            _now += secondsBetweenLooks;
            for (const auto& plot : _game.Plots)
                plot->CollectCrop();
            // The condition is evaluated anew after each purchase, so the look that completes the
            // tutorial goes straight on to free buying.
            while (_isFree ? BuyBest() : FollowTutorial())
                _lastPurchase = _now;
            // Updated at every look, so a wait that is still running when the hour ends counts
            // too.
            _longestWait = std::max(_longestWait, _now - _lastPurchase);
        }
    }

    // In seconds from the start, by position.
    std::map<int, double> opened;
    double LongestWait() const { return _longestWait; }

private:
    static constexpr double secondsBetweenLooks = 5;

    // Holds good for a single decision: the next purchase changes both prices and income.
    struct Offer {
        double secondsToPay;
        std::function<void()> buy;
    };

    // The start that every player has. Answers whether something was bought.
    bool FollowTutorial() {
        const auto& carrots = *_farm.Plot(1).State;
        if (carrots.Locked.Value()) return OpenPlot(1);
        // The second stack waits until 20 coins are there. Once the amount is above 1, the stacks
        // up to five are bought as soon as the shop allows.
        const bool plants = carrots.ProductionAmount.Value() > 1 || Coins() >= 20;
        if (carrots.ProductionAmount.Value() < 5) return plants && BuyStack(_farm.Plot(1));
        if (_farm.Plot(2).State->Locked.Value()) return OpenPlot(2);
        for (const auto& item : _shop.CashUpgradesForCurrentFarm())
            if (item->PlotName == "Carrots" && item->booster.BoosterType == BoosterType::unlockFarmer) {
                // The price is checked first, so a farmer above 200 coins is not even tried. A
                // successful purchase ends the tutorial for good, while a failed one is tried
                // again at the next look.
                _isFree = item->price <= 200 && Buy(item);
                return _isFree;
            }
        return false;
    }

    bool BuyBest() {
        // A new plot goes before any other purchase, whatever it would earn. Plots are opened in
        // order and recorded in the map, so with three entries the next position is 4.
        if (OpenPlot(static_cast<int>(opened.size()) + 1)) return true;
        _best.reset();
        for (const auto& plot : _game.Plots.UnlockedPlots)
            Consider(plot->StackPrice.Value(), GainOfStacks(*plot, 1), [&] { BuyStack(*plot); });
        // The purchase copies the shared pointer to the item, because it runs after this loop,
        // when the list may be gone.
        for (const auto& item : _shop.CashUpgradesForCurrentFarm())
            if (!_game.CurrentLocation.CashUpgradeItems.Contains(item))
                Consider(BuyableUpgradeItem(item, _game, _research).Price.Value(), GainOf(*item),
                         [=, this] { Buy(item); });
        if (_best) _best->buy();
        return _best.has_value();
    }

    void Consider(BigDouble price, BigDouble gainPerSecond, std::function<void()> buy) {
        // What cannot be paid now is left out, so the player never saves up for a better offer. An
        // offer without gain must go as well, since the next line divides by the gain.
        if (price > Coins() || gainPerSecond == BigDouble::ZERO) return;
        const double secondsToPay = (price / gainPerSecond).ToDouble();
        // A price of 100 for 4 coins per second pays off in 25 seconds and beats a price of 30 for
        // 1 per second, which takes 30. On a tie the earlier offer stays.
        if (!_best || secondsToPay < _best->secondsToPay) _best = {secondsToPay, std::move(buy)};
    }

    bool OpenPlot(int position) {
        // Positions start at 1, so the last valid one equals the number of plots. Once all are
        // open, BuyBest asks for one more and is turned down here.
        if (position > static_cast<int>(_game.Plots.Size())) return false;
        auto& plot = _farm.Plot(position);
        if (plot.Data->Economy->IngredientUnlockPrice > Coins()) return false;
        _shop.ActivateAndUnlockPlotWithCrop(plot, plot.Data->Name);
        opened[position] = _now;
        return true;
    }

    bool BuyStack(PlotManager& plot) {
        // The shop's answer is read from the plot itself: if the amount has not grown, nothing was
        // bought. FollowTutorial needs this to end its look when the coins run out.
        const float before = plot.State->ProductionAmount.Value();
        _shop.BuyProductionStack(plot);
        return plot.State->ProductionAmount.Value() > before;
    }

    bool Buy(const std::shared_ptr<UpgradeItem>& item) {
        const BuyableUpgradeItem offer(item, _game, _research);
        _shop.BuyCashUpgrade(offer, offer.GetPlotManager());
        // Success is judged by the item's presence among the bought upgrades, the same list that
        // BuyBest uses to skip what is already owned.
        return _game.CurrentLocation.CashUpgradeItems.Contains(item);
    }

    BigDouble Coins() const { return _game.CurrentLocation.Money.Value(); }

    // In coins per second. Without a farmer, a finished round waits for the next look.
    static BigDouble Income(const PlotManager& plot, bool farmer) {
        // A round may end at any moment between two looks, so on average it lies ready for half
        // the interval, 2.5 seconds. A round of 2.5 seconds that yields 10 coins thus earns 2 per
        // second by hand and 4 with a farmer.
        const double wait = farmer ? 0 : secondsBetweenLooks / 2;
        return plot.CycleProfit.Value() / (plot.IngredientReadyTime.Value() + wait);
    }
    static BigDouble Income(const PlotManager& plot) { return Income(plot, plot.State->Farmer.Value()); }

    static BigDouble GainOfStacks(const PlotManager& plot, float stacks) {
        const auto& economy = *plot.Data->Economy;
        // Only the ratio of two such values is used, so whatever multiplies the profit equally
        // before and after the purchase cancels out. Going from 4 to 5 stacks without reaching a
        // milestone adds a quarter of the present income, and a milestone on the way adds its own
        // jump.
        const auto worth = [&](float amount) {
            return amount * economy.CurrentMilestoneProfitMultiplier(amount) /
                   economy.MilestonedProductionTime(amount);
        };
        const float amount = plot.State->ProductionAmount.Value();
        return Income(plot) * (worth(amount + stacks) / worth(amount) - 1);
    }

    BigDouble GainOf(const UpgradeItem& item) const {
        BigDouble gain;
        // A global upgrade adds up its gain over the unlocked plots. Locked plots count for
        // nothing, even if they are about to open.
        for (const auto& plot : _game.Plots.UnlockedPlots)
            if (item.isGlobal || item.PlotName == plot->Data->Name) gain += GainOf(item.booster, *plot);
        return gain;
    }
    static BigDouble GainOf(const Booster& booster, const PlotManager& plot) {
        switch (booster.BoosterType) {
        case BoosterType::profit:
            // Gains are what comes on top of the present income, hence the minus one: a multiplier
            // of 3 adds twice the income.
            return Income(plot) * (booster.Multiplier - 1);
        case BoosterType::cutTime:
            // The multiplier applies to the time, so 0.5 halves a round and adds the present
            // income once more.
            return Income(plot) * (1 / booster.Multiplier - 1);
        case BoosterType::addToStack:
            return GainOfStacks(plot, booster.Multiplier);
        case BoosterType::unlockFarmer:
            return Income(plot, true) - Income(plot, false);
        default: // pays only later
            // Consider drops offers without gain, so the greedy player passes these upgrades by.
            return BigDouble::ZERO;
        }
    }

    FarmScene& _farm;
    GameService& _game;
    Purchases& _shop;
    const TechTreeMultipliers& _research;
    std::optional<Offer> _best;
    bool _isFree = false; // of the tutorial
    double _now = 0;
    double _lastPurchase = 0;
    double _longestWait = 0;
};

// Whether new plots come at the pace that assets/Config/road.md asks for. Prints what was found.
bool CheckPace() {
    // Declared before the farm, so it is destroyed after it and the folder lasts as long as the
    // game that saves there.
    const Kiln::TemporaryFolder saves;
    SetUpGame(saves.Path());
    FarmScene farm{Kiln::Settings(Kiln::Settings::DefaultPath())};
    GreedyPlayer player(farm);
    player.Play(3600);
    // Minutes are rounded down by hand because the format would round to the nearest: 119 seconds
    // must read 1 min 59 s, not 2 min 59 s.
    for (const auto& [position, seconds] : player.opened)
        std::printf("plot %d opens after %2.0f min %02.0f s\n", position, std::floor(seconds / 60),
                    std::fmod(seconds, 60));
    std::printf("longest time without something to buy: %.0f s\n", player.LongestWait());

    // From which minute to which each plot is to open.
    constexpr struct {
        int position, from, to;
    } targets[] = {{2, 0, 1}, {3, 0, 3}, {4, 0, 8}, {5, 0, 30}, {6, 30, 60}};
    // The limits are in minutes and include both ends, so plot 6 passes from 1800 to 3600 seconds.
    // A plot that never opened is missing from the map and fails the check, as does any wait above
    // five minutes.
    return player.LongestWait() <= 300 && std::ranges::all_of(targets, [&](const auto& target) {
               const auto found = player.opened.find(target.position);
               return found != player.opened.end() && found->second >= target.from * 60 &&
                      found->second <= target.to * 60;
           });
}

} // namespace

} // namespace Quorvel::Tillwick

// Ends with status 1 when the farm grows too fast or too slowly in its first hour.
int main() {
    // Errors go to the error stream, which keeps the report on standard output readable. Lesser
    // entries are dropped.
    const Kiln::LogSink log([](const Kiln::LogEntry& entry) {
        if (entry.level >= Kiln::LogLevel::Error) std::fprintf(stderr, "%s\n", entry.text.c_str());
    });
    if (Quorvel::Tillwick::CheckPace()) return 0;
    std::printf("This is not the pace that we want.\n");
    return 1;
}
