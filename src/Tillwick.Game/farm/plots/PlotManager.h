#pragma once

#include "Kiln/controls/Button.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Game/farm/crops/PlotData.h"
#include "Tillwick.Game/farm/plots/PlotProfit.h"
#include "Tillwick.Game/farm/plots/PlotState.h"
#include "Tillwick.Game/farm/upgrades/UpgradeItem.h"

#include <optional>

namespace Quorvel::Tillwick {

class CardData;
class GameService;
class Haptics;
class PlotFactors;
class Purchases;
class RewardService;
class TechTreeMultipliers;
class Weather;

// One plot of the farm: grows its crop round by round, and lets a finger collect it. With a farmer the rounds
// follow each other; without one the plot waits until it is collected. How it looks is up to PlotLook.
class PlotManager : public Kiln::Component {
public:
    // A round is never shorter; what would be is paid for with more profit.
    static constexpr float shortestRound = 0.07F;

    static void Describe(Kiln::ClassInfo& info);

    // Gives the plot its crop; called once, right after it was made.
    void SetupFarm(std::shared_ptr<PlotData> data, std::shared_ptr<PlotState> state);
    // Counts an unlocked plot as part of the farm.
    void ActivateFarm();
    void OnStart() override;

    std::shared_ptr<PlotData> Data;
    std::shared_ptr<PlotState> State;
    const CardData& Card() const { return *_card; } // the player's card of the crop
    Kiln::Ref<Kiln::Button> PlotButton;

    // Rounds
    bool Farming() const { return State->Farmer.Value() || State->Farming.Value(); }
    void StartFarming();
    void AddFarmer();
    Kiln::Stream<bool> FarmerObs() const; // whether it is open and still lacks one
    float farmingTimeLeft() const;
    Kiln::Derived<float> IngredientReadyTime; // seconds of a round
    Kiln::Derived<float> CutIngredientReadyTimeProfitMultiplier;
    Kiln::Derived<float> PlotProgress; // of the round under way, from 0 to 1

    // Crop and coins
    Kiln::Derived<bool> cropReady;
    Kiln::Derived<BigDouble> accumulatedProfit; // for the crop that waits
    Kiln::Derived<BigDouble> CycleProfit;       // of one round
    Kiln::Derived<BigDouble> EarningsPerSecond; // 0 without a farmer
    Kiln::Derived<float> CurrentPlotUpgradeProfitMultiplier;
    BigDouble profitWithoutRounding(float crops) const { return _profit.Value().Of(crops); }
    BigDouble profit(float crops) const { return profitWithoutRounding(crops).RoundSmall(); }
    // Of each round that somebody collects, whether there is a farmer or not.
    BigDouble IncomePerSecond() const { return CycleProfit.Value() / IngredientReadyTime.Value(); }
    void CollectCrop();
    // Takes away the crop that waits, for the harvest of the whole farm, and answers what it is worth.
    BigDouble TakeCrop();
    const Kiln::Subject<BigDouble> Collected;

    // Time in which nobody plays, in seconds, how much of it was rainy, and how long ago it ended.
    float CalculateProductionRounds(float time, float timeWithRain) const;
    void AdvanceFarmingRounds(float time, float timeWithRain, float ago = 0);
    void TimeSkip(float time);
    // Whether a skip of time would bring something to collect.
    bool IsAdvancedByTimeSkip() const;

    // Stacks: what the next purchase costs and brings, in the step that the player chose.
    Kiln::Derived<BigDouble> StackPrice;
    Kiln::Derived<float> AmountToPlant;
    void AddToProduction(float amount);
    void AddCashUpgrade(const UpgradeItem& item);
    void AddSeedUpgrade(const UpgradeItem& item);
    // By which such a booster for the plot would multiply its income, not counting cheaper stacks or a
    // farmer.
    double GrowthBy(const Booster& booster) const;
    Kiln::Stream<MilestoneLevel> NextMileStone() const;
    // The way from the last milestone to the next one, from 0 to 1; full when all are reached.
    Kiln::Stream<float> NextMileStoneObs() const;

    // Buying the plot
    void PlotClicked();
    void Unlock();
    const Kiln::Subject<bool> Unlocked;

private:
    void BuildRoundTime();
    void BuildProfit();
    void BuildOffer();

    void Tick();
    void RoundReady();
    void AccumulateCrop();
    void StartRound();
    bool IsInRound() const;
    // The crop of one finished round.
    float CropOfRound() const;
    double SecondsSinceStart(std::int64_t nowTicks) const;
    void Advance(float partDone, float time, float timeWithRain, float ago = 0);
    void AddUpgrade(const UpgradeItem& item, const char* kind);

    Kiln::Need<GameService> _game{*this};
    Kiln::Need<RewardService> _rewards{*this};
    Kiln::Need<Purchases> _purchases{*this};
    Kiln::Need<const PlotFactors> _factors{*this};
    Kiln::Need<const Weather> _weather{*this};
    Kiln::Need<const TechTreeMultipliers> _research{*this};
    Kiln::Need<const Haptics> _haptics{*this};
    std::shared_ptr<CardData> _card;
    Kiln::Derived<PlotProfit> _profit;
    std::optional<int> _framesUntilWatch; // then the end of the round is due
};

} // namespace Quorvel::Tillwick
