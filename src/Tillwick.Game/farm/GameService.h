#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Collection.h"
#include "Tillwick.Core/network/IConnectivityService.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/boot/MainArguments.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/farm/plots/PlotDatasFactory.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"
#include "Tillwick.Game/farm/upgrades/CashUpgradesFactory.h"
#include "Tillwick.Game/farm/upgrades/CurrentUpgrades.h"
#include "Tillwick.Game/farm/upgrades/SeedUpgradesFactory.h"
#include "Tillwick.Game/progression/PlayerXp.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerCareerConfigParser.h"

#include <optional>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class EventMultipliers;
class EventState;
class PlayerData;
class PlotManager;
class TechTreeMultipliers;
class UIManager;
class UIState;

// How many stacks one purchase buys: up to the next milestone, or all that can be paid, for the last two.
enum class UpgradeStep { One, Ten, Milestone, Max };

// The running farm: its plots, and everything that counts for all of them. One exists for each load of the
// main scene. It shows the main farm or that of an event, where nothing counts that the player owns for good.
//
// What is done to the farm has classes of its own that work on this one: Funds, Purchases, TimeAway,
// FarmTimers and Prestige.
class GameService : public Kiln::IInitializable {
    template <class T> using Value = Kiln::ReadOnlyProperty<T>;

public:
    static void Describe(Kiln::ClassInfo& info);

    GameService(const MainArguments& arguments, PlayerData& player, EventState& currentLocation,
                const GameSettings& settings, ITimeService& timeService, ISaveLoad& saveLoad,
                const GameInstantiator& instantiator, const TechTreeMultipliers& techTreeMultipliers,
                const EventMultipliers& eventMultipliers, const IConnectivityService& connectivity,
                UIState& uiState, Tillwick::Funds& funds, PlotDatasFactory& plotDatas,
                CashUpgradesFactory& cashUpgrades, SeedUpgradesFactory& seedUpgrades);

    // Makes the plots, before any component of the scene starts.
    void Initialize() override;

    const MainArguments& arguments;
    PlayerData& Player;
    EventState& CurrentLocation;
    const GameSettings& settings;
    ITimeService& timeService;
    const TechTreeMultipliers& techTreeMultipliers;
    Tillwick::Funds& Funds;
    bool IsMainLocation() const { return arguments.IsMainLocation(); }
    // An event farm that was never entered before.
    const bool IsFirstEventEntry;

    // The tables of the location.
    const std::shared_ptr<PlotDatas> PlotData;
    const std::shared_ptr<Tillwick::CashUpgrades> CashUpgrades;
    const std::shared_ptr<Tillwick::SeedUpgrades> SeedUpgrades;
    const std::vector<CareerRewardData> CareerRewardDatas;
    const std::vector<TutorialReward> TutorialRewards;
    Tillwick::PlayerXp PlayerXp;
    const LocationSettings& CurrentLocationSettings;

    // What the scene has for the farm, by the names of its objects.
    const Kiln::Ref<IHarvestManager> HarvestManager;
    const Kiln::Ref<UIManager> UI;
    const Kiln::Ref<Kiln::SceneObject> Farm; // subscriptions to the hub end with it

    // Every plot, locked ones too, by farm position.
    const std::vector<Kiln::Ref<PlotManager>>& Plots() const { return _plots; }
    // Null when no plot has that crop.
    PlotManager* FindPlot(const std::string& cropName) const;
    const Kiln::Collection<Kiln::Ref<PlotManager>> UnlockedPlots; // by time of unlocking
    const Value<int> FarmerCount;
    // The fewest stacks of any plot, once all plots are unlocked; 1 before.
    const Value<float> LowestPlanted;
    const Kiln::Property<Kiln::Ref<PlotManager>> SelectCropForPlot;
    const Kiln::Subject<int> PaidPlotUnlocked; // its farm position
    const Kiln::Property<UpgradeStep> upgradeStep{UpgradeStep::One};

    // What was bought for the location.
    const CurrentUpgrades CurrentCashUpgrades;
    const CurrentUpgrades CurrentSeedUpgrades;

    // What the player owns for good, where it counts.
    const Value<float> CurrentDurableSunBonusMultiplier;
    const Value<int> CurrentAddToSunMultiplier;
    const Value<float> CurrentDurableCloudBonusMultiplier;
    const Value<int> CurrentAddToCloudMultiplier;
    const Value<float> CurrentDurableMarketSeedMultiplier;
    const Value<float> CurrentDurableOfflineCoinMultiplier;
    const Value<float> CurrentDurableOnlineProfitsMultiplier;
    const Value<float> CurrentDurableProfitPerSeedMultiplier;
    const Value<float> CurrentDurableProductionTimeMultiplier;
    const Value<int> CurrentGemBonusMultiplier;
    const Value<BigDouble> CurrentOfflineCoinMultiplier;
    const Value<int> CurrentPuzzlePieceSelectionAmount;
    const Value<bool> CurrentLocationDailyDoubleAbused;
    const Value<int> HarvestRequirement;

    // Weather, offers and the bird.
    const Value<bool> InternetConnectionAvailable;
    const Value<bool> OfferOn;
    const Value<bool> SunEventOn;
    const Value<bool> RainEventOn;
    const Value<bool> RainbowOn;
    const Value<bool> PayDayTimerOn;
    const Value<float> BirdSecondsLeft;
    const Value<bool> BirdCollectable;
    const Kiln::Property<int> BirdSelection{-1};
    const Kiln::Subject<int> OnBirdRewardsCollected; // the bird's level
    float ConstantRainBonus() const;
    float ConstantSunBonus() const;
    float SunBonusMultiplier() const;
    // By which the time of a round is multiplied.
    float RainbowCutTimeMultiplier() const;

    const Value<float> OnlineIncomeModifier;
    const Value<float> CurrentRainCropMultiplierWhenRaining;
    const Value<float> CurrentRainCropMultiplier; // 1 while it is dry
    // Of all plots that work by themselves.
    const Value<BigDouble> TotalEarningsPerSecond;

    // Seeds: what a harvest would pay now, what these earnings would pay, and what seeds are worth.
    const Value<BigDouble> SeedsAvailable;
    BigDouble calculateNewPrestigePoints(BigDouble currentGenerationEarnings) const;
    BigDouble PrestigeMultiplier(BigDouble seeds) const;
    const Kiln::Property<BigDouble> seedsFromPrestige; // by the harvest under way
    const Kiln::Property<bool> DoPrestigeNow{false};

    // True from the moment at which the player sees the farm.
    const Kiln::Property<bool> IsSceneStarted{false};
    Kiln::Stream<bool> SceneStarted() const;

    // Puts a plot of the crop in the place of the one that is there.
    PlotManager& ReplacePlot(PlotManager& old, const std::string& cropName);
    // The crop that a position gets in the next season, and the same for all positions.
    std::string getNextSeasonPlotNameForPosition(int position) const;
    void PickCropsOfNextSeason();

    // Lets the player's hand feel something heavy, unless it is switched off.
    void Shake() const;

    // Shows another farm. With the one that is shown it only closes the menu.
    void ChangeLocation(const std::string& location, const std::optional<std::string>& claimLocation = {});
    // Loads the scene anew behind the clouds; without a location the same farm.
    void ReloadMain(const std::optional<std::string>& location = {},
                    const std::optional<std::string>& claimLocation = {});
    bool ReloadingMain = false;
    // Whoever still owes the player something pays it now: this farm is about to be saved for the last time.
    const Kiln::Subject<bool> Leaving;
    // Covers the screen with clouds, then runs the function and loads the scene with these arguments.
    void LoadBehindClouds(MainArguments next, std::function<void()> whenCovered = nullptr);
    // Covers the screen with clouds and leaves them there.
    TransitionAnimator& ShowClouds();

    void MarkDiskFullDialogShown() { IsDiskFullDialogVisible = true; }
    void MarkDiskFullDialogClosed() { IsDiskFullDialogVisible = false; }
    bool IsDiskFullDialogVisible = false;

private:
    // The player's value on the main farm, another one on those of events.
    template <class T>
    Value<T> OnMainFarm(const Kiln::Property<T>& players, std::type_identity_t<Value<T>> onEventFarm) const {
        return IsMainLocation() ? Value<T>(players) : onEventFarm;
    }
    Value<int> CountOfFarmers() const;
    Value<float> FewestStacks() const;
    Value<float> SecondsUntilBird() const;
    Value<BigDouble> SumOfEarnings() const;
    Value<BigDouble> SeedsOfHarvest() const;

    void StartEvent();
    void InitializePlots();
    std::string getPlotName(int position) const;
    std::shared_ptr<PlotState> getOrCreatePlotState(const std::string& cropName);
    PlotManager& makePlot(const std::string& cropName);

    ISaveLoad& _saveLoad;
    const GameInstantiator& _instantiator;
    UIState& _uiState;
    std::vector<Kiln::Ref<PlotManager>> _plots;
};

} // namespace Quorvel::Tillwick
