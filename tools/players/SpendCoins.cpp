#include "Farm.h"
#include "Habits.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/crops/PlotDatas.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotFactors.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/upgrades/BuyableUpgradeItem.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>
#include <cmath>
#include <functional>

namespace Quorvel::Tillwick {

namespace {

// Buys a new bed first, then the stacks and upgrades that pay for themselves soonest, if they do within half
// a day. If the best choice will be affordable within a minute, saves for it and buys nothing else.
class Shopping {
public:
    Shopping(const Farm& farm, bool knowsUpgrades)
        : _knowsUpgrades(knowsUpgrades), _game(farm.Game()), _shop(farm.Get<Purchases>()),
          _research(farm.Get<TechTreeMultipliers>()), _factors(farm.Get<PlotFactors>()),
          _gacha(farm.Get<GachaService>()) {}

    void SpendCoins() {
        ReadUpgrades();
        while (BuyNext())
            ;
    }

private:
    static constexpr double patience = 60;
    static constexpr double longestToPay = 12 * 3600;

    struct Offer {
        BigDouble price;
        double secondsToPay = longestToPay;
        std::function<void()> buy;
    };

    BigDouble Coins() const { return _game.CurrentLocation.Money.Value(); }

    // Returns whether there may be more to buy.
    bool BuyNext() {
        BigDouble income;
        for (const auto& plot : _game.Plots.UnlockedPlots)
            income += Income(*plot);
        _withinReach = Coins() + income * patience;
        _best = {};
        if (!ConsiderBed()) {
            ConsiderStacks();
            ConsiderUpgrades();
        }
        if (!_best.buy || _best.price > Coins()) return false;
        _best.buy();
        return true;
    }

    void Consider(BigDouble cost, BigDouble gainPerSecond, std::function<void()> buy) {
        const auto price = BigDouble::Max(cost.RoundSmall(), 1); // rounded as in the shop
        if (price > _withinReach || gainPerSecond == BigDouble::ZERO) return;
        const double secondsToPay = (price / gainPerSecond).ToDouble();
        if (secondsToPay < _best.secondsToPay) _best = {price, secondsToPay, std::move(buy)};
    }

    // Beds

    bool ConsiderBed() {
        const auto locked =
            std::ranges::find_if(_game.Plots, [](const auto& plot) { return plot->State->Locked.Value(); });
        if (locked == _game.Plots.end()) return false;
        auto& bed = **locked;
        const BigDouble price = bed.Data->Economy->IngredientUnlockPrice;
        if (price > _withinReach) return false;
        _best = {price, 0, [this, &bed] {
                     _shop.ActivateAndUnlockPlotWithCrop(bed, BestCropFor(bed));
                     ReadUpgrades();
                 }};
        return true;
    }

    // The crop whose card raises its profit most.
    std::string BestCropFor(const PlotManager& bed) const {
        std::string best = bed.Data->Name;
        std::int64_t most = -1;
        for (const auto& card : _game.Player.CardDatas) {
            if (!_game.Plots.PlotData.isOfPosition(card->IngredientName, bed.Data->FarmPosition)) continue;
            if (card->CurrentCardLevel.Value() == CardLevel::Locked) continue;
            const auto bonus = _gacha.BonusPercentage(*card);
            if (bonus <= most) continue;
            most = bonus;
            best = card->IngredientName;
        }
        return best;
    }

    // Stacks: up to the next milestone, or a single one if that is too expensive

    void ConsiderStacks() {
        for (const auto& plot : _game.Plots.UnlockedPlots)
            for (const auto step : {UpgradeStep::Milestone, UpgradeStep::One}) {
                const auto offer = StackCosts(*plot->Data->Economy)
                                       .Offer(step, plot->State->ProductionAmount.Value(), 0,
                                              plot->State->PriceMultiplier.Value());
                if (offer.cost > _withinReach) continue;
                Consider(offer.cost, GainOfStacks(*plot, offer.stacks), [this, step, &plot = *plot] {
                    _shop.SetUpgradeStep(step);
                    _shop.BuyProductionStack(plot);
                });
                break;
            }
    }

    // Upgrades

    // Reads the upgrades that aren't bought yet, cheapest first.
    void ReadUpgrades() {
        _upgrades = _shop.CashUpgradesForCurrentFarm();
        if (!_knowsUpgrades) _upgrades.resize(1); // the farmer that the tutorial points at
        std::erase_if(_upgrades, [this](const auto& item) {
            return _game.CurrentLocation.CashUpgradeItems.Contains(item);
        });
    }

    void ConsiderUpgrades() {
        for (const auto& item : _upgrades) {
            const BigDouble price = item->price * _research.CoinUpgradePriceMultiplier.Value();
            if (price > _withinReach) return;
            Consider(price, GainOf(*item), [this, item] {
                const BuyableUpgradeItem offer(item, _game, _research);
                _shop.BuyCashUpgrade(offer, offer.GetPlotManager());
                std::erase(_upgrades, item);
            });
        }
    }

    // Gains, in coins per second

    // Without a farmer, a finished round waits for the player's next look.
    static BigDouble Income(const PlotManager& plot) {
        constexpr double wait = 2.5;
        return plot.CycleProfit.Value() /
               (plot.IngredientReadyTime.Value() + (plot.State->Farmer.Value() ? 0 : wait));
    }

    static BigDouble GainOfStacks(const PlotManager& plot, double stacks) {
        const Booster more{BoosterType::addToStack, static_cast<float>(stacks)};
        return Income(plot) * (plot.IncomeFactorOf(more) - 1);
    }

    BigDouble GainOf(const UpgradeItem& item) const {
        BigDouble gain;
        for (const auto& plot : _game.Plots.UnlockedPlots)
            if (item.isGlobal || item.PlotName == plot->Data->Name) gain += GainOf(item.booster, *plot);
        return gain;
    }

    BigDouble GainOf(const Booster& booster, const PlotManager& plot) const {
        switch (booster.BoosterType) {
        case BoosterType::cutPrice: // counts the extra stacks for the same coins
            return GainOfStacks(plot, -std::log(booster.Multiplier) /
                                          std::log(plot.Data->Economy->IngredientPriceMultiplier));
        case BoosterType::seedBoost:
            return Income(plot) * ((booster.Multiplier - 1) * 100 / _factors.PercentagePerSeed.Value());
        case BoosterType::unlockFarmer: // a farmer also works while nobody looks
            return plot.IncomePerSecond();
        default:
            return Income(plot) * (plot.IncomeFactorOf(booster) - 1);
        }
    }

    const bool _knowsUpgrades;
    const GameService& _game;
    Purchases& _shop;
    const TechTreeMultipliers& _research;
    const PlotFactors& _factors;
    const GachaService& _gacha;
    UpgradeItems _upgrades;
    BigDouble _withinReach;
    Offer _best;
};

} // namespace

void SpendCoins(Farm& farm) { Shopping(farm, true).SpendCoins(); }
void SpendCoinsOnCrops(Farm& farm) { Shopping(farm, false).SpendCoins(); }

} // namespace Quorvel::Tillwick
