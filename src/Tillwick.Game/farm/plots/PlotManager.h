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

// One plot of the farm. It grows its crop in rounds, and a touch collects it. With a farmer, the rounds
// follow each other; without one, the next begins when the crop is collected. PlotLook shows the plot.
class PlotManager : public Kiln::Component {
public:
    // In seconds. Rounds never get shorter: whatever would shorten them further raises the profit instead.
    static constexpr float shortestRound = 0.07F;

    static void Describe(Kiln::ClassInfo& info);

    // Gives the plot its crop. To be called once, right after its creation.
    void SetupFarm(std::shared_ptr<PlotData> data, std::shared_ptr<PlotState> state);
    // Adds the plot to the farm's unlocked ones, and lets the player collect its crop.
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
    Kiln::Stream<bool> FarmerObs() const; // whether it is unlocked but has no farmer
    float farmingTimeLeft() const;
    Kiln::Derived<float> IngredientReadyTime; // seconds of a round
    Kiln::Derived<float> CutIngredientReadyTimeProfitMultiplier;
    Kiln::Derived<float> PlotProgress; // of the current round, from 0 to 1

    // Crop and coins
    Kiln::Derived<bool> cropReady;
    Kiln::Derived<BigDouble> accumulatedProfit; // coins for the waiting crop
    Kiln::Derived<BigDouble> CycleProfit;       // of one round
    Kiln::Derived<BigDouble> EarningsPerSecond; // 0 without a farmer
    Kiln::Derived<float> CurrentPlotUpgradeProfitMultiplier;
    BigDouble profitWithoutRounding(float crops) const { return _profit.Value().Of(crops); }
    BigDouble profit(float crops) const { return profitWithoutRounding(crops).RoundSmall(); }
    // The income if every round is collected, even without a farmer.
    BigDouble IncomePerSecond() const { return CycleProfit.Value() / IngredientReadyTime.Value(); }
    void CollectCrop();
    // Removes the waiting crop for the harvest of the whole farm, and returns its value.
    BigDouble TakeCrop();
    const Kiln::Subject<BigDouble> Collected;

    // Times are in seconds: the time away or skipped, its rainy part, and how long ago it ended.
    float CalculateProductionRounds(float time, float timeWithRain) const;
    void AdvanceFarmingRounds(float time, float timeWithRain, float ago = 0);
    void TimeSkip(float time);
    bool IsAdvancedByTimeSkip() const;

    // Stacks: price and size of the next purchase, in the step that the player has chosen.
    Kiln::Derived<BigDouble> StackPrice;
    Kiln::Derived<float> AmountToPlant;
    void AddToProduction(float amount);
    void AddCashUpgrade(const UpgradeItem& item);
    void AddSeedUpgrade(const UpgradeItem& item);
    // Returns the factor by which this booster would multiply the plot's income: 1 for cheaper stacks and
    // farmers.
    double IncomeFactorOf(const Booster& booster) const;
    Kiln::Stream<MilestoneLevel> NextMileStone() const;
    // The progress from the last milestone to the next one, from 0 to 1. Stays 1 when all are reached.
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
    // Returns the crop that a farmer grows during time away or a time skip.
    float CropOfFarmer(float partDone, float time, float timeWithRain) const;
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
    std::optional<int> _framesUntilWatch; // frames before Tick may end the round; empty once it has ended
};

} // namespace Quorvel::Tillwick
