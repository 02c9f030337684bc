#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/config/MainArguments.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Quorvel {
class GameInstantiator;
}

namespace Quorvel::Tillwick {

class EventRunner;
class EventState;
class FarmPlots;
class Funds;
class GameSettings;
class IHarvestManager;
class ISaveLoad;
class PlayerData;
class PlayerXp;
class UIManager;
class UIState;
struct CareerRewardData;
struct LocationSettings;
struct TutorialReward;

// The running farm: which one is shown, what the scene has for it, and the way to another one. One exists for
// each load of the main scene.
//
// All else about the farm is a service of its own, which others ask for by its type: FarmPlots; what their
// work follows from, PlotFactors, Weather and DurableMultipliers; Funds and Purchases; FarmTimers, TimeAway,
// TimeSkipService, SiloManager and Bird; Prestige and DailyDoubles; the location's tables, PlotDatas,
// CashUpgrades and SeedUpgrades.
class GameService : public Kiln::IInitializable {
public:
    GameService(const MainArguments& arguments, PlayerData& player, EventState& currentLocation,
                const GameSettings& settings, ITimeService& timeService, Tillwick::Funds& funds,
                FarmPlots& plots, Tillwick::PlayerXp& playerXp, ISaveLoad& saveLoad,
                const GameInstantiator& instantiator, UIState& uiState);
    ~GameService() override;
    void Initialize() override;

    const MainArguments& arguments;
    PlayerData& Player;
    EventState& CurrentLocation; // shows the main farm or that of an event
    const GameSettings& settings;
    ITimeService& timeService;
    Tillwick::Funds& Funds;
    FarmPlots& Plots;
    bool IsMainLocation() const { return arguments.IsMainLocation(); }
    // The event whose farm is shown; null on the main farm.
    std::shared_ptr<EventRunner> CurrentEventRunner() const;
    // An event farm that was never entered before.
    const bool IsFirstEventEntry;
    const LocationSettings& CurrentLocationSettings;

    const std::vector<CareerRewardData> CareerRewardDatas;
    const std::vector<TutorialReward> TutorialRewards;
    Tillwick::PlayerXp& PlayerXp;

    // What the scene has for the farm, by the names of its objects.
    const Kiln::Ref<IHarvestManager> HarvestManager;
    const Kiln::Ref<UIManager> UI;
    const Kiln::Ref<Kiln::SceneObject> Farm; // subscriptions end with it

    // True from the moment at which the player sees the farm.
    const Kiln::Property<bool> IsSceneStarted{false};
    Kiln::Stream<bool> SceneStarted() const;

    // Shows another farm, "main" or that of an event. With the one that is shown it only closes the menu.
    void ChangeLocation(const std::string& eventId, const std::optional<std::string>& claimEventId = {});
    // Loads the scene anew behind the clouds; without an id the same farm.
    void ReloadMain(const std::optional<std::string>& eventId = {},
                    const std::optional<std::string>& claimEventId = {});
    bool ReloadingMain = false;
    // Whoever still owes the player something pays it now: this farm is about to be saved for the last time.
    const Kiln::Subject<bool> Leaving;
    // Covers the screen with clouds, then runs the function and loads the scene with the arguments it
    // answers.
    void LoadBehindClouds(std::function<MainArguments()> whenCovered);
    // Those that lead from this farm to another one.
    MainArguments WayTo(const std::string& eventId, const std::optional<std::string>& claimEventId) const;
    // Covers the screen with clouds and leaves them there.
    TransitionAnimator& ShowClouds();

    bool IsDiskFullDialogVisible = false;

private:
    void StartEvent();

    ISaveLoad& _saveLoad;
    const GameInstantiator& _instantiator;
    UIState& _uiState;
};

} // namespace Quorvel::Tillwick
