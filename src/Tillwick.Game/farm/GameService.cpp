#include "Tillwick.Game/farm/GameService.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Random.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Game/events/EventMultipliers.h"
#include "Tillwick.Game/events/EventState.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/progression/TechTreeMultipliers.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/CardData.h"
#include "Tillwick.Game/ui/TransitionAnimator.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/UIState.h"

#include <algorithm>
#include <numeric>

namespace Quorvel::Tillwick {

namespace {

const Kiln::Property<int> one(1);
const Kiln::Property<float> oneFloat(1.0F);

// An object that the scene must have.
Kiln::SceneObject& Required(const char* name) {
    auto* object = Kiln::Engine::Current().world.Find(name);
    if (!object) throw Kiln::InvalidOperationError(std::string("The scene has no object \"") + name + "\".");
    return *object;
}

template <class T> T& RequiredComponent(const char* name) {
    auto* component = Required(name).Get<T>();
    if (!component)
        throw Kiln::InvalidOperationError(std::string("The object \"") + name + "\" has no " +
                                          Kiln::TypeName<T>() + ".");
    return *component;
}

const LocationSettings& SettingsOf(const std::string& location, const GameSettings& settings) {
    if (location == MainArguments::DEFAULT_ID) return settings.MainLocationSettings;
    const auto* own = settings.EventLocationSettings.Find(location);
    return own ? *own : settings.DefaultEventLocationSettings;
}

Kiln::ReadOnlyProperty<bool> IsRunning(const Kiln::Property<float>& timer) {
    return timer.Map([](float seconds) { return seconds > 0; }).Distinct().ToProperty();
}

// Folds a property of all unlocked plots, whenever one of them changes or a plot is added.
template <class Get, class Fold>
auto FollowPlots(const Kiln::Collection<Kiln::Ref<PlotManager>>& plots, Get get, Fold fold) {
    using T = typename std::invoke_result_t<Get, const PlotManager&>::Element;
    return plots.Count().SwitchMap(
        [=](std::size_t) -> Kiln::Stream<std::invoke_result_t<Fold, std::vector<T>>> {
            std::vector<Kiln::Stream<T>> streams;
            for (const auto& plot : plots)
                streams.push_back(get(*plot));
            if (streams.empty()) return Kiln::Just(fold({}));
            return Kiln::CombineLatest(streams).Map(fold);
        });
}

} // namespace

void GameService::Describe(Kiln::ClassInfo& info) {
    using G = GameService;
    Kiln::Class<G>(info)
        .Member("FarmerCount", &G::FarmerCount)
        .Member("LowestPlanted", &G::LowestPlanted)
        .Member("upgradeStep", &G::upgradeStep)
        .Member("CurrentDurableSunBonusMultiplier", &G::CurrentDurableSunBonusMultiplier)
        .Member("CurrentAddToSunMultiplier", &G::CurrentAddToSunMultiplier)
        .Member("CurrentDurableCloudBonusMultiplier", &G::CurrentDurableCloudBonusMultiplier)
        .Member("CurrentAddToCloudMultiplier", &G::CurrentAddToCloudMultiplier)
        .Member("CurrentGemBonusMultiplier", &G::CurrentGemBonusMultiplier)
        .Member("CurrentOfflineCoinMultiplier", &G::CurrentOfflineCoinMultiplier)
        .Member("CurrentLocationDailyDoubleAbused", &G::CurrentLocationDailyDoubleAbused)
        .Member("HarvestRequirement", &G::HarvestRequirement)
        .Member("InternetConnectionAvailable", &G::InternetConnectionAvailable)
        .Member("OfferOn", &G::OfferOn)
        .Member("SunEventOn", &G::SunEventOn)
        .Member("RainEventOn", &G::RainEventOn)
        .Member("RainbowOn", &G::RainbowOn)
        .Member("PayDayTimerOn", &G::PayDayTimerOn)
        .Member("BirdSecondsLeft", &G::BirdSecondsLeft)
        .Member("BirdCollectable", &G::BirdCollectable)
        .Member("OnlineIncomeModifier", &G::OnlineIncomeModifier)
        .Member("CurrentRainCropMultiplierWhenRaining", &G::CurrentRainCropMultiplierWhenRaining)
        .Member("CurrentRainCropMultiplier", &G::CurrentRainCropMultiplier)
        .Member("TotalEarningsPerSecond", &G::TotalEarningsPerSecond)
        .Member("SeedsAvailable", &G::SeedsAvailable)
        .Member("seedsFromPrestige", &G::seedsFromPrestige)
        .Member("DoPrestigeNow", &G::DoPrestigeNow)
        .Member("IsSceneStarted", &G::IsSceneStarted);
}

GameService::GameService(const MainArguments& arguments, PlayerData& player, EventState& currentLocation,
                         const GameSettings& settings, ITimeService& timeService, ISaveLoad& saveLoad,
                         const GameInstantiator& instantiator, const TechTreeMultipliers& techTree,
                         const EventMultipliers& eventMultipliers, const IConnectivityService& connectivity,
                         UIState& uiState, Tillwick::Funds& funds, PlotDatasFactory& plotDatas,
                         CashUpgradesFactory& cashUpgrades, SeedUpgradesFactory& seedUpgrades)
    : arguments(arguments), Player(player), CurrentLocation(currentLocation), settings(settings),
      timeService(timeService), techTreeMultipliers(techTree), Funds(funds),
      IsFirstEventEntry(!IsMainLocation() && currentLocation.EventEndTime.Value() == 0),
      PlotData(plotDatas.Create(currentLocation.Type())),
      CashUpgrades(cashUpgrades.Create(currentLocation.Type())),
      SeedUpgrades(seedUpgrades.Create(currentLocation.Type())),
      CareerRewardDatas(PlayerCareerConfigParser::ParseRewards("career_rewards")),
      TutorialRewards(PlayerCareerConfigParser::ParseTutorialRewards("tutorial_goal_rewards")),
      PlayerXp(player, PlayerXpLevel::parseLevels()),
      CurrentLocationSettings(SettingsOf(arguments.EventID, settings)),
      HarvestManager(RequiredComponent<IHarvestManager>("HarvestManager")),
      UI(RequiredComponent<UIManager>("HUD")), Farm(Required("Farm")), FarmerCount(CountOfFarmers()),
      LowestPlanted(FewestStacks()), CurrentCashUpgrades(currentLocation.CashUpgradeItems),
      CurrentSeedUpgrades(currentLocation.SeedUpgradeItems),

      CurrentDurableSunBonusMultiplier(OnMainFarm(player.DurableSunBonusMultiplier, oneFloat)),
      CurrentAddToSunMultiplier(
          OnMainFarm(player.AddToSunMultiplier, eventMultipliers.EventAddToSunMultiplier)),
      CurrentDurableCloudBonusMultiplier(OnMainFarm(player.DurableCloudBonusMultiplier, oneFloat)),
      CurrentAddToCloudMultiplier(
          OnMainFarm(player.AddToCloudMultiplier, eventMultipliers.EventAddToCloudMultiplier)),
      CurrentDurableMarketSeedMultiplier(OnMainFarm(player.DurableMarketSeedMultiplier, oneFloat)),
      CurrentDurableOfflineCoinMultiplier(OnMainFarm(player.DurableOfflineCoinMultiplier, oneFloat)),
      CurrentDurableOnlineProfitsMultiplier(OnMainFarm(player.DurableOnlineProfitsMultiplier, oneFloat)),
      CurrentDurableProfitPerSeedMultiplier(OnMainFarm(player.DurableProfitPerSeedMultiplier, oneFloat)),
      CurrentDurableProductionTimeMultiplier(OnMainFarm(player.DurableProductionTimeMultiplier, oneFloat)),
      CurrentGemBonusMultiplier(OnMainFarm(player.gemBonusMultiplier, one)),
      CurrentOfflineCoinMultiplier(Kiln::CombineLatest(CurrentDurableOfflineCoinMultiplier,
                                                       techTree.OfflineProfitMultiplier,
                                                       [](float durable, BigDouble researched) {
                                                           return BigDouble(durable) * researched;
                                                       })
                                       .ToProperty()),
      CurrentPuzzlePieceSelectionAmount(
          player.DurableAddToGachaSelection
              .Map([amount = settings.SelectionGachaboxAmount](int more) { return amount + more; })
              .ToProperty()),
      CurrentLocationDailyDoubleAbused(
          currentLocation.DailyDoublesStacked
              .Map([most = settings.MaxStackedDailyDoubles](int stacked) { return stacked >= most; })
              .ToProperty()),
      HarvestRequirement(IsMainLocation() ? player.HarvestRequirement
                                          : Kiln::Property<int>(currentLocation.Config->HarvestRequirement)),

      InternetConnectionAvailable(connectivity.InternetConnectionAvailable()),
      OfferOn(IsMainLocation() ? IsRunning(player.OfferTimer) : Kiln::Property<bool>(false)),
      SunEventOn(IsRunning(player.SunTimer)), RainEventOn(IsRunning(currentLocation.RainTimer)),
      RainbowOn(IsMainLocation() ? IsRunning(player.RainbowTimer) : Kiln::Property<bool>(false)),
      PayDayTimerOn(IsRunning(player.PayDayTimer)), BirdSecondsLeft(SecondsUntilBird()),
      BirdCollectable(Kiln::CombineLatest(player.BirdLevel, BirdSecondsLeft,
                                          [](int level, float seconds) { return level > 0 && seconds == 0; })
                          .Distinct()
                          .ToProperty()),

      OnlineIncomeModifier(Kiln::CombineLatest(techTree.OnlineProfitMultiplier,
                                               CurrentDurableOnlineProfitsMultiplier,
                                               [](BigDouble researched, float durable) {
                                                   return researched.ToFloat() * durable;
                                               })
                               .ToProperty()),
      CurrentRainCropMultiplierWhenRaining(
          Kiln::CombineLatest(CurrentDurableCloudBonusMultiplier, CurrentAddToCloudMultiplier,
                              techTree.AddToRainProfitMultiplier,
                              [&settings](float durable, int more, BigDouble researched) {
                                  return settings.RainBonusX * durable + static_cast<float>(more) +
                                         researched.ToFloat();
                              })
              .ToProperty()),
      CurrentRainCropMultiplier(
          Kiln::CombineLatest(RainEventOn, CurrentRainCropMultiplierWhenRaining,
                              [](bool rains, float factor) { return rains ? factor : 1; })
              .Distinct()
              .ToProperty()),
      TotalEarningsPerSecond(SumOfEarnings()), SeedsAvailable(SeedsOfHarvest()), _saveLoad(saveLoad),
      _instantiator(instantiator), _uiState(uiState) {
    // The player's own choices, not a copy of them.
    PlotData->DefaultCropOverride = player.DefaultCropOverride;
    if (!Kiln::ApplicationFacts::Current().hasHaptics) player.EnableHaptics.Set(false);
}

void GameService::Initialize() {
    CardData::UnlockInLocation(Player.CardDatas.Items(), *PlotData);
    InitializePlots();
    Farm->Add(SceneStarted().First().Subscribe([this](bool) {
        Debuggable::debug(*this, "Game started");
        if (arguments.Transition) arguments.Transition->Container->Destroy();
    }));
    if (IsFirstEventEntry) StartEvent();
}

// The first visit decides how long the player may stay.
void GameService::StartEvent() {
    const auto& config = *CurrentLocation.Config;
    CurrentLocation.EventStartTime.Set(timeService.NowTicks());
    CurrentLocation.EventEndTime.Set(
        (config.StartDate + Kiln::TimeSpan::FromHours(config.LengthInHours)).Ticks());
    UI->AutoOpenEventFarmFTUEPopup();
}

Kiln::Stream<bool> GameService::SceneStarted() const {
    return IsSceneStarted.Filter([](bool started) { return started; });
}

// Derived values

Kiln::ReadOnlyProperty<int> GameService::CountOfFarmers() const {
    return FollowPlots(
               UnlockedPlots, [](const PlotManager& plot) { return plot.State->Farmer; },
               [](const std::vector<bool>& farmers) {
                   return static_cast<int>(std::ranges::count(farmers, true));
               })
        .ToProperty();
}

Kiln::ReadOnlyProperty<float> GameService::FewestStacks() const {
    return FollowPlots(
               UnlockedPlots, [](const PlotManager& plot) { return plot.State->ProductionAmount; },
               [all = static_cast<std::size_t>(settings.PlotAmount)](const std::vector<float>& stacks) {
                   return stacks.size() < all ? 1 : std::ranges::min(stacks);
               })
        .Distinct()
        .ToProperty();
}

Kiln::ReadOnlyProperty<BigDouble> GameService::SumOfEarnings() const {
    return FollowPlots(
               UnlockedPlots, [](const PlotManager& plot) { return plot.EarningsPerSecond; },
               [](const std::vector<BigDouble>& earnings) {
                   return std::accumulate(earnings.begin(), earnings.end(), BigDouble::ZERO);
               })
        .ToProperty();
}

Kiln::ReadOnlyProperty<float> GameService::SecondsUntilBird() const {
    const auto now = Kiln::Interval(0.5).Map([](std::int64_t) { return true; }).StartWith(true);
    return Kiln::CombineLatest(now, Player.BirdLevel, Player.BirdTimestamp,
                               [&time = timeService](bool, int, std::int64_t arrival) {
                                   const auto left = Kiln::TimeSpan(arrival - time.NowTicks()).TotalSeconds();
                                   return static_cast<float>(std::max(left, 0.0));
                               })
        .ToProperty();
}

Kiln::ReadOnlyProperty<BigDouble> GameService::SeedsOfHarvest() const {
    return Kiln::CombineLatest(
               CurrentLocation.GenerationLifeTimeEarnings, CurrentDurableMarketSeedMultiplier,
               techTreeMultipliers.PrestigeSeedMultiplier,
               [this](BigDouble earnings, float, BigDouble) { return calculateNewPrestigePoints(earnings); })
        .ToProperty();
}

BigDouble GameService::calculateNewPrestigePoints(BigDouble currentGenerationEarnings) const {
    const auto denominator = BigDouble::create(1, settings.PrestigePointFormulaDenominatorExp);
    const auto points = BigDouble(1337) * BigDouble::Pow(currentGenerationEarnings / denominator,
                                                         settings.PrestigePointFormulaRoot);
    const auto factor = BigDouble(CurrentDurableMarketSeedMultiplier.Value()) *
                        techTreeMultipliers.PrestigeSeedMultiplier.Value();
    return points.RoundSmall() * factor + settings.PrestigePointFormulaIntersect;
}

BigDouble GameService::PrestigeMultiplier(BigDouble seeds) const {
    const float percentage = settings.PrestigeProfitMultiplierBasePercentage +
                             CurrentSeedUpgrades.currentSeedBonusPercentage.Value() +
                             CurrentCashUpgrades.currentSeedBonusPercentage.Value();
    return BigDouble(1) +
           BigDouble(0.01) * (seeds * CurrentDurableProfitPerSeedMultiplier.Value()) * percentage;
}

float GameService::ConstantRainBonus() const {
    return settings.RainBonusX * CurrentDurableCloudBonusMultiplier.Value() +
           static_cast<float>(CurrentAddToCloudMultiplier.Value());
}

float GameService::ConstantSunBonus() const {
    return settings.SunBonusX * CurrentDurableSunBonusMultiplier.Value() +
           static_cast<float>(CurrentAddToSunMultiplier.Value());
}

float GameService::SunBonusMultiplier() const { return SunEventOn.Value() ? ConstantSunBonus() : 1; }

float GameService::RainbowCutTimeMultiplier() const {
    return Player.RainbowTimer.Value() > 0 ? settings.RainbowCutTimeMultiplier : 1;
}

// Plots

void GameService::InitializePlots() {
    const auto children = Farm->FindChild("Plots")->Children();
    for (const auto& old : children)
        old->DestroyNow();
    const int positions = static_cast<int>(PlotData->PlotPositions.size());
    for (int position = 1; position <= positions; ++position)
        _plots.emplace_back(makePlot(getPlotName(position)));
    if (CurrentLocation.CurrentPlotNames.Empty()) PickCropsOfNextSeason();
}

void GameService::PickCropsOfNextSeason() {
    for (int position = 1; position <= settings.PlotAmount; ++position)
        CurrentLocation.CurrentPlotNames.Add(getNextSeasonPlotNameForPosition(position));
}

// A crop that the tables no longer have there gives its place to the position's first one.
std::string GameService::getPlotName(int position) const {
    const auto& current = CurrentLocation.CurrentPlotNames.Items();
    const auto index = static_cast<std::size_t>(position - 1);
    if (index < current.size()) {
        if (PlotData->isOfPosition(current[index], position)) return current[index];
        Debug::LogWarning("The crop \"" + current[index] + "\" has no place on bed " +
                          std::to_string(position) + " any more.");
    }
    return PlotData->getDefaultPlotNameForPosition(position);
}

std::shared_ptr<PlotState> GameService::getOrCreatePlotState(const std::string& cropName) {
    if (const auto* state = CurrentLocation.FarmState.Find(cropName)) return *state;
    auto state = std::make_shared<PlotState>();
    CurrentLocation.FarmState.Set(cropName, state);
    return state;
}

PlotManager& GameService::makePlot(const std::string& cropName) {
    const auto* data = PlotData->NameToData.Find(cropName);
    if (!data) throw Kiln::KeyError("There is no crop \"" + cropName + "\".");
    const auto index = static_cast<std::size_t>((*data)->FarmPosition - 1);
    auto& object = _instantiator.Instantiate("Plot", PlotData->PlotPositions.at(index));
    object.SetParent(Farm->FindChild("Plots"));
    auto& plot = *object.Get<PlotManager>();
    plot.SetupFarm(*data, getOrCreatePlotState(cropName));
    if (!plot.State->Locked.Value()) plot.ActivateFarm();
    return plot;
}

PlotManager* GameService::FindPlot(const std::string& cropName) const {
    for (const auto& plot : _plots)
        if (plot && plot->Data->Name == cropName) return plot.Get();
    return nullptr;
}

PlotManager& GameService::ReplacePlot(PlotManager& old, const std::string& cropName) {
    const int position = old.Data->FarmPosition;
    old.Object().Destroy();
    auto& plot = makePlot(cropName);
    const auto index = static_cast<std::size_t>(position - 1);
    _plots.at(index) = plot;
    const auto& current = CurrentLocation.CurrentPlotNames;
    if (index < current.Size()) current.Replace(index, cropName);
    return plot;
}

std::string GameService::getNextSeasonPlotNameForPosition(int position) const {
    std::vector<std::string> names;
    for (const auto& name : Player.NonDefaultPlotsDiscoveredThisSeason)
        if (PlotData->isOfPosition(name, position)) names.push_back(name);
    if (!names.empty()) return Kiln::Random::Shared().PickFrom(names);
    for (const auto& name : PlotData->getPlotNamesForPosition(position))
        if (CurrentLocation.FarmState.Find(name)) names.push_back(name);
    return Kiln::Random::Shared().PickFrom(names);
}

void GameService::Shake() const {
    if (Player.EnableHaptics.Value()) Kiln::ApplicationFacts::Current().playHaptic(Kiln::HapticImpact::Heavy);
}

// Scene changes

void GameService::ChangeLocation(const std::string& location,
                                 const std::optional<std::string>& claimLocation) {
    if (location == arguments.EventID) {
        _uiState.MenuOpen.Set(Menu::None);
        return;
    }
    _saveLoad.Save(Player, "locationChange");
    ReloadMain(location, claimLocation);
}

void GameService::ReloadMain(const std::optional<std::string>& location,
                             const std::optional<std::string>& claimLocation) {
    if (std::exchange(ReloadingMain, true)) return;
    try {
        Leaving.Publish(true);
        _saveLoad.Save(Player, Consts::SaveReasonReloadMain);
        MainArguments next;
        next.EventID = location.value_or(arguments.EventID);
        next.PreviousEventID = arguments.EventID;
        next.ClaimEventRewards = claimLocation;
        LoadBehindClouds(std::move(next));
    } catch (...) {
        ReloadingMain = false;
        throw;
    }
}

void GameService::LoadBehindClouds(MainArguments next, std::function<void()> whenCovered) {
    auto& clouds = ShowClouds();
    next.Transition = clouds;
    clouds.Add(clouds.OnceStarted().Subscribe([next, whenCovered](auto) {
        if (whenCovered) whenCovered();
        Kiln::Engine::Current().scenes.Load("Main", next);
    }));
}

TransitionAnimator& GameService::ShowClouds() {
    auto& clouds = TransitionAnimator::FromSceneObject(_instantiator.Instantiate("loadingScreenCanvas"));
    clouds.StartTransition();
    return clouds;
}

} // namespace Quorvel::Tillwick
