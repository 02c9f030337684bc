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

// The farm on the screen: which one it is, the scene's objects for it, and how to load another one. Each load
// of the main scene makes a new GameService.
//
// Everything else about the farm is in services of its own, injected by their types: FarmPlots; PlotFactors,
// Weather and DurableMultipliers, on which the plots' work depends; Funds and Purchases; FarmTimers,
// TimeAway, TimeSkipService, SiloManager and Bird; Prestige and DailyDoubles; the location's tables,
// PlotDatas, CashUpgrades and SeedUpgrades.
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
    EventState& CurrentLocation; // the main farm or an event's farm
    const GameSettings& settings;
    ITimeService& timeService;
    Tillwick::Funds& Funds;
    FarmPlots& Plots;
    bool IsMainLocation() const { return arguments.IsMainLocation(); }
    // The event whose farm is shown; null on the main farm.
    std::shared_ptr<EventRunner> CurrentEventRunner() const;
    // Whether this is the first visit to an event's farm.
    const bool IsFirstEventEntry;
    const LocationSettings& CurrentLocationSettings;

    const std::vector<CareerRewardData> CareerRewardDatas;
    const std::vector<TutorialReward> TutorialRewards;
    Tillwick::PlayerXp& PlayerXp;

    // Objects of the scene, found by their names.
    const Kiln::Ref<IHarvestManager> HarvestManager;
    const Kiln::Ref<UIManager> UI;
    const Kiln::Ref<Kiln::SceneObject> Farm; // owner of subscriptions for this visit

    // True from the moment at which the player sees the farm.
    Kiln::Property<bool> IsSceneStarted{false};
    Kiln::Stream<bool> SceneStarted() const;

    // Loads another farm: "main", or an event's id. If it is the one on the screen, only closes the menu.
    void ChangeLocation(const std::string& eventId, const std::optional<std::string>& claimEventId = {});
    // Covers the screen with clouds and loads the scene again, with the same farm if there is no id.
    void ReloadMain(const std::optional<std::string>& eventId = {},
                    const std::optional<std::string>& claimEventId = {});
    bool ReloadingMain = false;
    // Sent at the end of the visit, before the farm is saved. Subscribers pay what they still owe the player.
    const Kiln::Subject<bool> Leaving;
    // Covers the screen with clouds, then calls the function and loads the scene with the arguments it
    // returns.
    void LoadBehindClouds(std::function<MainArguments()> whenCovered);
    // Returns the arguments for loading this farm next.
    MainArguments ArgumentsFor(const std::string& eventId,
                               const std::optional<std::string>& claimEventId) const;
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
