/*
 * Runs one plot's economy: rounds ripen into crop, crop turns into coins, and upgrades change
 * both. SetupFarm comes first, since the rest relies on the Data and State that it sets;
 * ActivateFarm then makes the crop collectable. Round time, profit and price are streams derived
 * from State and shared factors, so they follow its changes without further calls. Tick compares
 * the clock with State->FarmingStarted, and RoundReady fills State->AccumulatedCrop, which
 * CollectCrop pays out or TakeCrop hands to its caller. Time away and time skips change the same
 * fields through AdvanceFarmingRounds and TimeSkip.
 */
#include "Tillwick.Game/farm/plots/PlotManager.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Core/touch/HeldButtons.h"
#include "Tillwick.Game/cards/CardBonus.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/Haptics.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotFactors.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <algorithm>
#include <cmath>

namespace Quorvel::Tillwick {

static const Kiln::Listed<PlotManager> listed;

void PlotManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<PlotManager>(info)
        .Field("PlotButton", &PlotManager::PlotButton)
        .Member("IngredientReadyTime", &PlotManager::IngredientReadyTime)
        .Member("CutIngredientReadyTimeProfitMultiplier",
                &PlotManager::CutIngredientReadyTimeProfitMultiplier)
        .Member("PlotProgress", &PlotManager::PlotProgress)
        .Member("cropReady", &PlotManager::cropReady)
        .Member("accumulatedProfit", &PlotManager::accumulatedProfit)
        .Member("CycleProfit", &PlotManager::CycleProfit)
        .Member("EarningsPerSecond", &PlotManager::EarningsPerSecond)
        .Member("CurrentPlotUpgradeProfitMultiplier", &PlotManager::CurrentPlotUpgradeProfitMultiplier)
        .Member("FarmerObs", &PlotManager::FarmerObs)
        .Member("StackPrice", &PlotManager::StackPrice)
        .Member("AmountToPlant", &PlotManager::AmountToPlant)
        .Member("NextMileStoneObs", &PlotManager::NextMileStoneObs);
}

void PlotManager::SetupFarm(std::shared_ptr<PlotData> data, std::shared_ptr<PlotState> state) {
    Data = std::move(data);
    State = std::move(state);
    Object().SetName("Plot_" + Data->Name);
    _card = CardData::Of(_game->Player.CardDatas, Data->Name);

    // The builders read Data and State at once, so both must be set by now.
    BuildRoundTime();
    BuildProfit();
    BuildOffer();
    // Subscribed here rather than in ActivateFarm, because a plot that is still locked must react
    // to the click that buys it.
    Object().Add(PlotButton->OnClick.Raised().Subscribe([this](auto) { PlotClicked(); }));
}

void PlotManager::ActivateFarm() {
    // Any crop that grows on the main farm counts as discovered, however it got there.
    if (_game->IsMainLocation()) _card->Discover();
    _game->Plots.AddUnlocked(*this);
    Object().Add(RXExt::ButtonDownsOrEnters(*PlotButton).Subscribe([this](bool) { CollectCrop(); }));
}

// Uses EveryFrame instead of OnFrame, because the rounds continue while a menu hides the farm.
void PlotManager::OnStart() {
    // Tick counts this down and may end a round from the second frame on. Every new start of a
    // round sets it again.
    const auto watchSoon = [this] { _framesUntilWatch = 2; }; // by then, the time away is counted
    Add(State->FarmingStarted.Subscribe([=](const Kiln::DateTime&) { watchSoon(); }));
    Add(Kiln::Engine::Current().WhenPaused().Subscribe([=](bool paused) {
        if (!paused) watchSoon();
    }));
    // A running round gets its time left from Tick. Otherwise the timer shows a full round, so it
    // has to follow when the length changes.
    Add(IngredientReadyTime.Subscribe([this](float seconds) {
        if (!Farming() || farmingTimeLeft() <= 0) State->FarmTimer.Set(seconds);
    }));
    Add(Kiln::EveryFrame().Subscribe([this](std::int64_t) { Tick(); }));
}

// Derived values

void PlotManager::BuildRoundTime() {
    const auto time =
        Kiln::CombineLatest(_factors->RoundTime, State->ProductionAmount,
                            [economy = Data->Economy](BigDouble factor, float stacks) {
                                return (factor * economy->MilestonedProductionTime(stacks)).ToFloat();
                            })
            .ToProperty();
    IngredientReadyTime.Follow(time.Map([](float seconds) { return std::max(seconds, shortestRound); }));
    // Uses the raw time, because the limited one would always give 1. A raw time of 0.035 s runs
    // as 0.07 s and doubles the profit; 0.14 s gives 0.5, which is raised to 1.
    CutIngredientReadyTimeProfitMultiplier.Follow(
        time.Map([](float seconds) { return std::max(shortestRound / seconds, 1.0F); }));
    // With 3 of 12 seconds left, the progress is 1 - 3 / 12 = 0.75.
    PlotProgress.Follow(Kiln::CombineLatest(State->FarmTimer, IngredientReadyTime,
                                            [](float left, float all) { return 1 - left / all; }));
}

void PlotManager::BuildProfit() {
    const auto milestones = State->ProductionAmount.Map([economy = Data->Economy](float stacks) {
        return economy->CurrentMilestoneProfitMultiplier(stacks);
    });
    // The card raises the profit on the main farm only; elsewhere its factor is 1.
    const auto card =
        _game->IsMainLocation() ? ProfitFactor(*_card, _game->settings) : Kiln::Just<std::int64_t>(1);
    CurrentPlotUpgradeProfitMultiplier.Follow(_factors->CurrentCashUpgrades.ProfitOf(Data->Name));
    // The streams fill PlotProfit by position, so they must stay in the order of its members.
    // Several are floats, and swapping those would still compile.
    _profit.Follow(Kiln::CombineLatest(CutIngredientReadyTimeProfitMultiplier, _factors->Profit,
                                       Kiln::Just(Data->Economy->IngredientInitialProfit),
                                       milestones.Distinct(), CurrentPlotUpgradeProfitMultiplier,
                                       State->SeedUpgradeProfitMultiplier, card,
                                       _research->GetPlotIncomeMultiplier(Data->FarmPosition),
                                       [](const auto&... factors) { return PlotProfit{factors...}; }));

    CycleProfit.Follow(Kiln::CombineLatest(
        _profit, State->ProductionAmount, _weather->CurrentRainCropMultiplier,
        [](const PlotProfit& profit, float stacks, float rain) { return profit.Of(stacks) * rain; }));
    EarningsPerSecond.Follow(
        Kiln::CombineLatest(State->Locked, State->Farmer, CycleProfit, IngredientReadyTime,
                            [](bool locked, bool farmer, BigDouble profit, float seconds) {
                                return locked || !farmer ? BigDouble::ZERO : profit / seconds;
                            }));

    cropReady.Follow(State->AccumulatedCrop.Map([](float crop) { return crop > 0; }));
    // Waiting crop keeps its value when profit factors change: only new crop and the sun's bonus recalculate
    // it.
    accumulatedProfit.Follow(Kiln::CombineLatest(
        State->AccumulatedCrop, _weather->SunEventOn, _weather->SunBonusMultiplier,
        _research->SunProfitMultiplier, [this](float crop, bool sun, float bonus, BigDouble researched) {
            // profit() reads the current factors by value instead of combining them as a stream.
            // That is why a change of theirs alone doesn't revalue the waiting crop.
            return profit(crop) * bonus * (sun ? researched : BigDouble(1));
        }));
}

void PlotManager::BuildOffer() {
    // Size and price come from one shared offer, so they belong to the same purchase.
    const auto offer =
        _purchases->upgradeStep
            .SwitchMap([state = State, money = Kiln::ReadOnlyProperty(_game->CurrentLocation.Money),
                        economy = Data->Economy](UpgradeStep step) {
                // Only the step Max depends on the coins.
                return Kiln::CombineLatest(
                    step == UpgradeStep::Max ? Kiln::Stream<BigDouble>(money) : Kiln::Just(BigDouble::ZERO),
                    state->ProductionAmount, state->PriceMultiplier,
                    [economy, step](BigDouble owned, float stacks, float discount) {
                        return StackCosts(*economy).Offer(step, stacks, owned, discount);
                    });
            })
            .ToProperty();
    AmountToPlant.Follow(offer.Map([](const StackOffer& next) { return next.stacks; }));
    // Even a heavily discounted stack costs at least 1 coin: a cost of 0.4 becomes 1.
    StackPrice.Follow(
        offer.Map([](const StackOffer& next) { return BigDouble::Max(next.cost.RoundSmall(), 1); }));
}

// Rounds

double PlotManager::SecondsSinceStart(std::int64_t nowTicks) const {
    return Kiln::TimeSpan(nowTicks - State->FarmingStarted.Value().Ticks()).TotalSeconds();
}

// Measured from the start time rather than summed up per frame, so slow frames don't delay a
// round. In a round of 10 s, 4 s after its start leave 6, and 12 s leave 0.
float PlotManager::farmingTimeLeft() const {
    const double sinceStart = SecondsSinceStart(_game->timeService.NowTicks());
    return std::max(IngredientReadyTime.Value() - static_cast<float>(sinceStart), 0.0F);
}

void PlotManager::Tick() {
    if (!Farming()) return;
    const float left = farmingTimeLeft();
    // Zero isn't stored, because IsInRound takes a timer of 0 for a plot without a round.
    if (left > 0) State->FarmTimer.Set(left);
    if (!_framesUntilWatch) return;
    if (*_framesUntilWatch > 0) --*_framesUntilWatch;
    if (*_framesUntilWatch > 0 || left > 0) return;
    // Must come before RoundReady: with a farmer, that starts the next round, whose notification
    // sets the counter again. Clearing it afterwards would stop the farmer after one round.
    _framesUntilWatch.reset();
    RoundReady();
    State->FarmTimer.Set(IngredientReadyTime.Value());
}

void PlotManager::RoundReady() {
    // Nothing ripens during a harvest of the farm.
    if (_game->HarvestManager->HarvestEventOnGoing().Value()) return;
    if (State->Farmer.Value())
        AccumulateCrop();
    else if (!cropReady.Value()) // after a pause or a load, this is called again for the same round
        State->AccumulatedCrop.Set(CropOfRound());
}

void PlotManager::AccumulateCrop() {
    // Adds the crop before StartRound, which clears the RipenedInRain that CropOfRound reads.
    State->AccumulatedCrop.Set(State->AccumulatedCrop.Value() + CropOfRound());
    StartRound();
}

// Counts crops, not coins; accumulatedProfit turns them into coins. With 10 stacks, a rain factor
// of 2 and an online factor of 1.5, a round yields 30.
float PlotManager::CropOfRound() const {
    const auto& rain = State->RipenedInRain.Value() ? _weather->CurrentRainCropMultiplierWhenRaining
                                                    : _weather->CurrentRainCropMultiplier;
    return rain.Value() * State->ProductionAmount.Value() * _factors->OnlineIncomeModifier.Value();
}

void PlotManager::StartRound() {
    State->RipenedInRain.Set(false);
    State->FarmingStarted.SetAndNotify(_game->timeService.NowUTC());
}

void PlotManager::StartFarming() {
    State->Farming.Set(true);
    StartRound();
}

// An idle plot starts its first round, a ripe one starts the next, and a growing one keeps the
// time it has done. Farmer is set last because Farming() is true as soon as it is: set earlier, an
// idle plot would get no start time.
void PlotManager::AddFarmer() {
    if (!Farming())
        StartFarming();
    else if (cropReady.Value())
        StartRound(); // keeps the waiting crop
    State->Farmer.Set(true);
}

Kiln::Stream<bool> PlotManager::FarmerObs() const {
    return RXExt::And(RXExt::Not(State->Locked), RXExt::Not(State->Farmer));
}

// Does nothing while no crop waits, so touching a growing plot doesn't disturb its round.
void PlotManager::CollectCrop() {
    if (!cropReady.Value() || _game->HarvestManager->HarvestEventOnGoing().Value()) return;
    // Read before the crop is cleared, because accumulatedProfit follows it down to zero.
    const BigDouble coins = accumulatedProfit.Value();
    State->AccumulatedCrop.Set(0); // before it is paid, so that nobody can collect it twice
    if (!State->Farmer.Value()) State->Farming.Set(false);
    if (_weather->SunEventOn.Value()) {
        _haptics->Shake();
        _game->Funds.GainSunFunds(coins);
    } else {
        _rewards->GiveReward({RewardType::addToCoins, coins, {}}, IncomeType::Plot);
    }
    _game->Plots.CollectSwipes.Publish(Data->Name);
    Collected.Publish(coins);
    // Reads Farmer anew: if the payment brought one, AddFarmer has already started the round.
    if (!State->Farmer.Value()) StartFarming();
}

// Unlike CollectCrop, it works during a harvest, and neither pays the coins nor publishes
// Collected: both are up to the caller.
BigDouble PlotManager::TakeCrop() {
    if (!cropReady.Value()) return BigDouble::ZERO;
    const BigDouble coins = accumulatedProfit.Value();
    State->AccumulatedCrop.Set(0);
    if (!State->Farmer.Value()) StartRound(); // or the bed would be ripe again after an interrupted harvest
    return coins;
}

// Time away

float PlotManager::CalculateProductionRounds(float time, float timeWithRain) const {
    if (State->Locked.Value()) return 0;
    const float round = IngredientReadyTime.Value();
    float rounds = State->FarmTimer.Value() <= time ? 1 : 0;
    float withRain = timeWithRain > 0 && State->FarmTimer.Value() <= timeWithRain ? 1 : 0;
    if (State->Farmer.Value()) {
        rounds = std::floor(time / round);
        withRain = std::floor(timeWithRain / round);
    }
    const float rainBonus = std::max(_weather->CurrentRainCropMultiplierWhenRaining.Value() - 1, 1.0F);
    return (rainBonus * withRain + rounds) * State->ProductionAmount.Value();
}

void PlotManager::AdvanceFarmingRounds(float time, float timeWithRain, float ago) {
    const double round = IngredientReadyTime.Value();
    const double sinceStart = SecondsSinceStart(_game->timeService.NowUTC().Ticks()) - ago;
    // How far the round was when the time away began. If it started 34 s ago and the player was
    // away for the last 30, this is 4. Of a 10 s round, 6 s were then missing, so without a farmer
    // it ripened in the rain if at least 6 s were rainy. The rain is taken to come first.
    const double whenLeft = std::clamp(sinceStart - time, 0.0, round);
    if (State->Farmer.Value()) return Advance(static_cast<float>(whenLeft), time, timeWithRain, ago);
    // Rounds take longer again after a rainbow, so a round that was over in it may still be going on.
    if (sinceStart < round) return State->RipenedInRain.Set(false);
    // The crop itself comes with one of the next frames, in which the rain may be over.
    if (State->Farming.Value() && !cropReady.Value() && timeWithRain > 0 && round - whenLeft <= timeWithRain)
        State->RipenedInRain.Set(true);
}

// Adds the part done before, because only whole rounds count: 4 s done and 30 s away give 3 rounds
// of 10 s. In dry weather it must not be added to the rain, or it would count as rainy.
float PlotManager::CropOfFarmer(float partDone, float time, float timeWithRain) const {
    const float crop =
        CalculateProductionRounds(partDone + time, timeWithRain > 0 ? partDone + timeWithRain : 0);
    return (BigDouble(crop) * _factors->CurrentOfflineCoinMultiplier.Value()).ToFloat();
}

void PlotManager::Advance(float partDone, float time, float timeWithRain, float ago) {
    State->AccumulatedCrop.Set(State->AccumulatedCrop.Value() + CropOfFarmer(partDone, time, timeWithRain));
    // The rest belongs to the round now growing: 34 s in rounds of 10 leave 4. If the time away
    // ended 2 s ago, that round began 6 s before now.
    const double begun = std::fmod(static_cast<double>(partDone) + time, IngredientReadyTime.Value());
    State->FarmingStarted.SetAndNotify(_game->timeService.NowUTC() -
                                       Kiln::TimeSpan::FromSeconds(begun + ago));
}

void PlotManager::TimeSkip(float time) {
    const bool rains = _weather->RainEventOn.Value();
    if (State->Farmer.Value())
        return Advance(IngredientReadyTime.Value() - State->FarmTimer.Value(), time, rains ? time : 0);
    if (State->Locked.Value() || !IsInRound()) return;
    // Without a farmer, rain makes the skip longer: 60 s with a RainBonusX of 2 count as 180.
    // Moving the start back is enough, since the time left is derived from it.
    const float skipped = rains ? time * (_game->settings.RainBonusX + 1) : time;
    State->FarmingStarted.Set(State->FarmingStarted.Value() - Kiln::TimeSpan::FromSeconds(skipped));
    if (farmingTimeLeft() <= 0) RoundReady(); // now, because a harvest sells the crop at once
}

// A ripe crop without a farmer gains nothing from a skip, as its next round waits for the
// collection.
bool PlotManager::IsAdvancedByTimeSkip() const {
    if (State->Locked.Value()) return false;
    return State->Farmer.Value() ||
           (State->Farming.Value() && IsInRound() && !cropReady.Value() && farmingTimeLeft() > 0);
}

bool PlotManager::IsInRound() const {
    return State->FarmTimer.Value() > 0 && State->FarmingStarted.Value().Ticks() != 0;
}

// Stacks

void PlotManager::AddToProduction(float amount) {
    State->ProductionAmount.Set(State->ProductionAmount.Value() + amount);
}

void PlotManager::AddCashUpgrade(const UpgradeItem& item) {
    // CurrentCashUpgrades already counts profit boosters.
    if (item.booster.BoosterType != BoosterType::profit) AddUpgrade(item, "cash");
}

// Profit boosters multiply a factor in the plot's saved state: 3 and then 2 make 6. The other
// types are handled like those of cash upgrades.
void PlotManager::AddSeedUpgrade(const UpgradeItem& item) {
    auto& profit = State->SeedUpgradeProfitMultiplier;
    if (item.booster.BoosterType == BoosterType::profit)
        return profit.Set(profit.Value() * item.booster.Multiplier);
    AddUpgrade(item, "seed");
}

double PlotManager::IncomeFactorOf(const Booster& booster) const {
    const double stacks = State->ProductionAmount.Value();
    // Income in relative terms, which suffices because only ratios are used. If 25 stacks double
    // the profit, adding 5 to 20 gives 25 * 2 / 20 = 2.5.
    const auto worth = [this](double amount) {
        const auto number = static_cast<float>(amount);
        return amount * Data->Economy->CurrentMilestoneProfitMultiplier(number) /
               Data->Economy->MilestonedProductionTime(number);
    };
    switch (booster.BoosterType) {
    case BoosterType::profit:
        return booster.Multiplier;
    // Also holds below shortestRound, where the profit rises instead of the speed.
    case BoosterType::cutTime:
        return 1 / booster.Multiplier;
    case BoosterType::addToStack:
        return worth(stacks + booster.Multiplier) / worth(stacks);
    default:
        return 1;
    }
}

void PlotManager::AddUpgrade(const UpgradeItem& item, const char* kind) {
    switch (item.booster.BoosterType) {
    case BoosterType::addToStack:
        return AddToProduction(item.booster.Multiplier);
    case BoosterType::cutPrice:
        return State->PriceMultiplier.Set(State->PriceMultiplier.Value() * item.booster.Multiplier);
    case BoosterType::unlockFarmer:
        return AddFarmer();
    // Types without a case, such as cutTime, leave the plot unchanged and are only logged.
    default:
        Debuggable::debug(*this, std::string("Trying to add invalid ") + kind +
                                     " upgrade to a plot: " + item.id + ".");
    }
}

Kiln::Stream<MilestoneLevel> PlotManager::NextMileStone() const {
    return State->ProductionAmount
        .Map([economy = Data->Economy](float amount) {
            return economy->Milestones.NextMilestoneLevel(amount);
        })
        .Distinct();
}

Kiln::Stream<float> PlotManager::NextMileStoneObs() const {
    return State->ProductionAmount.Map([economy = Data->Economy](float amount) {
        const float previous = economy->PreviousMilestone(amount);
        const float next = economy->NextMilestone(amount);
        // With milestones at 25 and 50, 30 stacks give 5 / 25 = 0.2. The first test also avoids a
        // division by zero when both milestones are the same.
        return next <= amount ? 1 : (amount - previous) / (next - previous);
    });
}

// Buying the plot

void PlotManager::PlotClicked() {
    // An unlocked plot ignores clicks here; its crop is collected through the subscription in
    // ActivateFarm.
    if (!State->Locked.Value() || _game->HarvestManager->HarvestEventOnGoing().Value()) return;
    if (_game->UI->ToggleMenuOn.Value() || _game->UI->SunEventToggled.Value()) return;
    _purchases->StartCropSelection(*this);
}

// Publishes last, so that listeners find the plot unlocked and its first round begun.
void PlotManager::Unlock() {
    State->Locked.Set(false);
    StartFarming();
    Unlocked.Publish(true);
}

} // namespace Quorvel::Tillwick
