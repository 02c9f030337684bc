/*
 * Builds a small farm scene from YAML text, with the real farm services on top of fakes for ads,
 * connection, dialogs and notifications. The constructor writes the scene files, sets the current
 * pointer and starts the game. Loading Main runs FarmSceneInstaller, which binds the services
 * owned by the FarmScene and then what the test adds. Each start closes the old scene, makes new
 * save services and loads Main again, in that order, because the scene uses objects that those
 * services own.
 */
#include "Tillwick.Game/farm/FarmScene.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/network/IConnectivityService.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/engagement/messages/INotificationService.h"
#include "Tillwick.Game/events/EventMultipliers.h"
#include "Tillwick.Game/farm/CurrentEventStateFactory.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/FarmInstaller.h"
#include "Tillwick.Game/farm/FarmTimers.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/farm/upgrades/BoosterTexts.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"
#include "Tillwick.Game/save/AutoSaver.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/PlayerDataFactory.h"
#include "Tillwick.Game/shop/IStoreProducts.h"
#include "Tillwick.Game/texts/KeysAsTexts.h"
#include "Tillwick.Game/ui/ISystemDialog.h"
#include "Tillwick.Game/ui/UIState.h"

#include <any>

namespace Quorvel::Tillwick {

namespace {

// The engine creates the scene's components itself, so they reach the FarmScene through this
// pointer. Only one FarmScene may exist at a time: a second would take the pointer over, and
// destroying either would clear it.
FarmScene* current = nullptr;

// Keys such as TestHarvest and FarmSceneInstaller are names of component classes, which must be
// listed for the engine to create them.
constexpr const char* scene = R"yaml(
- {name: Services, FarmSceneInstaller: }
- {name: Game, GameManager: }
- {name: HarvestManager, TestHarvest: }
- name: HUD
  active: false
  UIManager:
    overlays: overlays
    Notifications: banners
  children:
    - name: overlays
      children:
        - {name: payDayImminentPopup, active: false}
        - {name: notEnoughGemsPopUp, active: false}
        - {name: DailyCropBuyMenu, active: false}
    - name: banners
      Banners: {NotificationBanner: Banner, TimeSkipReminderBanner: Banner, TimeSkipReminderParent: row}
      children: [{name: row}]
- {name: Farm, children: [{name: Plots}]}
)yaml";

constexpr const char* plot = R"yaml(
name: Plot
PlotManager: {PlotButton: .}
PlotHarvest: {Plot: ., Animator: .}
Button:
Animator:
)yaml";

constexpr const char* clouds = R"yaml(
name: loadingScreenCanvas
children: [{name: cloudParent, TransitionAnimator: {Container: /}}]
)yaml";

// A harvest that lasts as long as the test wants.
class TestHarvest : public Kiln::Component, public IHarvestManager {
public:
    // Nothing in this class ends a harvest. The test does that by setting harvestGoesOn to false.
    Kiln::ReadOnlyProperty<bool> HarvestEventOnGoing() const override { return current->harvestGoesOn; }
    void StartHarvestEvent() override { current->harvestGoesOn.Set(true); }
    void ViewToStart() override {}
    // Only counts the flights, so that a test can tell how often the view would have moved.
    void SlerpToTractor(const PlotManager&) override { ++current->flownToTractor; }
    Kiln::ReadOnlyProperty<PrestigeOrder> PrestigeTriggered() const override { return {}; }
    void ShowHarvestEndEventAfterLoad() override {}
    Kiln::Stream<bool> SlerpTrigger() const override { return {}; }
    void SlerpSeed(Kiln::Vector3) override {}
    Kiln::Stream<bool> HarvestResultsFinished() const override { return {}; }
    // Makes a new property with zero on each call, so subscribers see no seeds arrive.
    Kiln::ReadOnlyProperty<BigDouble> SeedsOnTractor() const override {
        return Kiln::Property<BigDouble>(BigDouble::ZERO);
    }
};

// One object answers for all three interfaces and is always online.
struct Online : IConnectivityService, IConnectionCheckService, IStoreProducts {
    const Kiln::ReadOnlyProperty<bool>& InternetConnectionAvailable() const override { return yes; }
    Kiln::ReadOnlyProperty<bool> IsConnected() const override { return yes; }
    Kiln::ReadOnlyProperty<bool> ProductDataFetched() const override { return yes; }
    // Has to be a member, because InternetConnectionAvailable returns a reference to it.
    const Kiln::ReadOnlyProperty<bool> yes = Kiln::Property<bool>(true);
};

struct NoNotifications : INotificationService {
    void SetLocalNotifications() override {}
    void CancelLocalNotifications() override {}
};

struct NoDialog : ISystemDialog {
    void Show(Content) override {}
};

class FarmSceneInstaller : public Kiln::SceneInstaller {
public:
    void InstallBindings(Kiln::Container& container) override {
        BindApplication(container, *current->saves);
        // The pointer form of any_cast gives null when the scene was loaded without MainArguments,
        // where the reference form would throw. Default arguments are used then.
        const auto* given = std::any_cast<MainArguments>(&current->engine.scenes.Argument());
        container.BindInstance(std::make_shared<MainArguments>(given ? *given : MainArguments()));
        container.BindInstance(Object()).WithId("Root");
        container.BindFactory<PlayerData, PlayerDataFactory>();
        container.Install<FarmInstaller>();
        container.Bind<AutoSaver>().AtStart();
        // Comes last, so the test's installer finds the farm's bindings in place. The function may
        // be empty.
        if (current->otherParts) current->otherParts(container);
    }

private:
    // The instances bound here belong to the SaveServices or the FarmScene, not to the container,
    // so they must outlive the scene.
    static void BindApplication(Kiln::Container& container, SaveServices& saves) {
        container.Bind<GameInstantiator>();
        container.BindInstance(current->settings);
        container.BindInstance(current->input);
        // Binding the class together with its interface leads both lookups to the same clock.
        container.BindInstance<UnbiasedTimeService, ITimeService>(saves.timeService);
        container.BindInstance<SaveLoad, ISaveLoad, IProgressSnapshotProvider>(saves.saveLoad);
        container.BindInstance(saves.events);
        container.BindInstance(saves.research);
        container.BindInstance(saves.goals);
        container.BindInstance(saves.crops);
        container.BindInstance(saves.cashUpgrades);
        container.BindInstance(saves.seedUpgrades);
        container.BindInstance(saves.shops);
        container.BindInstance<TestAds, IRewardedAdLauncher, ISunAdCooldown, IWelcomeAdCooldown>(
            current->ads);
        container.Bind<Online, IConnectivityService, IConnectionCheckService, IStoreProducts>();
        container.Bind<NoDialog, ISystemDialog>();
        container.Bind<KeysAsTexts, ILocalizationService>();
        container.Bind<NoNotifications, INotificationService>();
    }
};

// These objects register the two classes under their names when the program starts, before a scene
// can ask for them.
const Kiln::Listed<TestHarvest> listedHarvest;
const Kiln::Listed<FarmSceneInstaller> listedInstaller;

// Returns the folder so that the constructor can write the files and pass the path to the engine
// in one expression.
std::string WriteScene(const std::string& folder) {
    Kiln::WriteFileWhole(folder + "/scenes/Main.yaml", scene);
    Kiln::WriteFileWhole(folder + "/templates/Plot.yaml", plot);
    Kiln::WriteFileWhole(folder + "/templates/Banner.yaml",
                         "{name: Banner, Text: , NotificationItem: {NotificationText: .}}");
    Kiln::WriteFileWhole(folder + "/templates/loadingScreenCanvas.yaml", clouds);
    return folder;
}

} // namespace

// Members are initialized in the order of their declaration: the folder, the keys and the time
// come before the engine, which needs them, and the settings after it. The game is therefore
// started in the body, when everything the installer binds exists.
FarmScene::FarmScene(Kiln::Settings keys, GameSettings settings, Bindings otherParts)
    : _keys(std::move(keys)), engine(WriteScene(_folder.Path()), time.Source()),
      settings(std::move(settings)), otherParts(std::move(otherParts)) {
    // Must be set before Restart, because the installer reads it while the scene loads.
    current = this;
    Restart();
}

FarmScene::~FarmScene() {
    // Members are destroyed in reverse order, which would remove the saves before the engine and
    // its scene. The pointer is cleared last, as components may still use it while the scene
    // closes.
    engine.scenes.Close(); // while the services still exist
    current = nullptr;
}

void FarmScene::Leave(double seconds) {
    engine.SetPaused(true);
    // The clock jumps while the game is paused, so no frame runs during the absence. The three
    // frames after the return let the game react to it.
    time.Advance(seconds);
    engine.SetPaused(false);
    Frame(3);
}

void FarmScene::Start(const std::string& location) {
    // The old scene must go first: emplace destroys the services that it still uses.
    engine.scenes.Close();
    saves.emplace(_keys);
    MainArguments arguments;
    // Travels as the scene's argument and is taken out again in InstallBindings.
    arguments.EventID = location;
    engine.scenes.Load("Main", arguments);
}

PlotManager& FarmScene::Plot(int position) const { return Game().Plots.At(position); }

PlotManager& FarmScene::Open(int position) const {
    auto& plot = Plot(position);
    Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(plot, plot.Data->Name);
    return Plot(position);
}

} // namespace Quorvel::Tillwick
