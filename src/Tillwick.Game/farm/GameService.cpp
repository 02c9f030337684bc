/*
 * Ties one farm to the scene that shows it and replaces both when the player moves on. The
 * constructor finds the scene's objects and picks the location's settings, and Initialize records
 * a first visit to an event. To leave, ChangeLocation saves and calls ReloadMain, which lets
 * subscribers pay their debts, saves, and hands over to LoadBehindClouds. That method loads the
 * scene only once the clouds have covered the screen, with arguments that name the next farm and
 * the one just left.
 */
#include "Tillwick.Game/farm/GameService.h"

#include "Kiln/engine/Engine.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/events/EventRunner.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"
#include "Tillwick.Game/progression/career/PlayerCareerConfigParser.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/parts/TransitionAnimator.h"

namespace Quorvel::Tillwick {

namespace {

// Finds an object that the scene must have.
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

// An event without an entry of its own gets the default event settings. The result refers into the
// settings object and isn't a copy, so CurrentLocationSettings is valid only as long as that
// object.
const LocationSettings& SettingsOf(const std::string& eventId, const GameSettings& settings) {
    if (eventId == MainArguments::DEFAULT_ID) return settings.MainLocationSettings;
    const auto own = settings.EventLocationSettings.find(eventId);
    return own == settings.EventLocationSettings.end() ? settings.DefaultEventLocationSettings : own->second;
}

} // namespace

// IsFirstEventEntry is fixed here, before StartEvent sets the end time it is judged by. It calls
// IsMainLocation, which reads the member arguments, so that member must stay declared before it.
GameService::GameService(const MainArguments& arguments, PlayerData& player, EventState& currentLocation,
                         const GameSettings& settings, ITimeService& timeService, Tillwick::Funds& funds,
                         FarmPlots& plots, Tillwick::PlayerXp& playerXp, ISaveLoad& saveLoad,
                         const GameInstantiator& instantiator, UIState& uiState)
    : arguments(arguments), Player(player), CurrentLocation(currentLocation), settings(settings),
      timeService(timeService), Funds(funds), Plots(plots),
      IsFirstEventEntry(!IsMainLocation() && currentLocation.EventEndTime.Value() == 0),
      CurrentLocationSettings(SettingsOf(arguments.EventID, settings)),
      CareerRewardDatas(PlayerCareerConfigParser::ParseRewards("career_rewards")),
      TutorialRewards(PlayerCareerConfigParser::ParseTutorialRewards("tutorial_goal_rewards")),
      PlayerXp(playerXp), HarvestManager(RequiredComponent<IHarvestManager>("HarvestManager")),
      UI(RequiredComponent<UIManager>("HUD")), Farm(Required("Farm")), _saveLoad(saveLoad),
      _instantiator(instantiator), _uiState(uiState) {}

// Defined here and not in the header, where the element types of the reward vectors are only
// declared; destroying a vector needs the complete type.
GameService::~GameService() = default;

void GameService::Initialize() {
    Farm->Add(SceneStarted().First().Subscribe([this](bool) { Debuggable::debug(*this, "Game started"); }));
    if (IsFirstEventEntry) StartEvent();
}

// The main farm returns before the container is asked, so no runner is shared there.
std::shared_ptr<EventRunner> GameService::CurrentEventRunner() const {
    return IsMainLocation() ? nullptr : _instantiator.Container.Share<EventRunner>();
}

// Records the first visit, and opens the event's introduction or goals.
void GameService::StartEvent() {
    CurrentLocation.EventStartTime.Set(timeService.NowTicks());
    // A value other than 0 marks the event as visited: the GameService of the next visit then
    // finds IsFirstEventEntry false, while this one keeps true.
    CurrentLocation.EventEndTime.Set(CurrentLocation.Config->EndDate().Ticks());
    UI->AutoOpenEventFarmFTUEPopup();
}

Kiln::Stream<bool> GameService::SceneStarted() const { return IsSceneStarted.Filter(RXExt::IsTrue); }

void GameService::ChangeLocation(const std::string& eventId, const std::optional<std::string>& claimEventId) {
    if (eventId == arguments.EventID) {
        _uiState.MenuOpen.Set(Menu::None);
        return;
    }
    _saveLoad.Save(Player, Consts::SaveReasonLocationChange);
    ReloadMain(eventId, claimEventId);
}

void GameService::ReloadMain(const std::optional<std::string>& eventId,
                             const std::optional<std::string>& claimEventId) {
    // A second call during a reload does nothing. After success the flag stays true, as the next
    // scene brings a new GameService; the catch below clears it so that a failed reload can be
    // tried again.
    if (std::exchange(ReloadingMain, true)) return;
    try {
        // Must come before the save, which would otherwise miss what the subscribers pay.
        Leaving.Publish(true);
        _saveLoad.Save(Player, Consts::SaveReasonReloadMain);
        // The arguments are worked out now and stored in the function, so they don't depend on the
        // caller's strings when the clouds have closed.
        LoadBehindClouds([this, next = ArgumentsFor(eventId.value_or(arguments.EventID), claimEventId)] {
            _saveLoad.Save(Player, Consts::SaveReasonReloadMain); // an ad may have paid its reward meanwhile
            return next;
        });
    } catch (...) {
        ReloadingMain = false;
        throw;
    }
}

// Going from "main" to an event "spring" gives EventID "spring" and PreviousEventID "main"; a
// plain reload has the same id in both.
MainArguments GameService::ArgumentsFor(const std::string& eventId,
                                        const std::optional<std::string>& claimEventId) const {
    MainArguments next;
    next.EventID = eventId;
    next.PreviousEventID = arguments.EventID;
    next.ClaimEventRewards = claimEventId;
    return next;
}

void GameService::LoadBehindClouds(std::function<MainArguments()> whenCovered) {
    auto& clouds = ShowClouds();
    // The clouds own the subscription. The function is captured by copy, because the parameter is
    // gone when the clouds call back; the clouds themselves are captured by reference.
    clouds.Add(clouds.OnceStarted().Subscribe([&clouds, whenCovered](auto) {
        auto next = whenCovered();
        // Hands the running clouds to the next scene along with its arguments, so this has to
        // happen before Load.
        next.Transition = clouds;
        Kiln::Engine::Current().scenes.Load("Main", next);
    }));
}

// The animation is already started on return, so a caller only has to wait for OnceStarted, as
// LoadBehindClouds does.
TransitionAnimator& GameService::ShowClouds() {
    auto& clouds = TransitionAnimator::FromSceneObject(_instantiator.Instantiate("loadingScreenCanvas"));
    clouds.StartTransition();
    return clouds;
}

} // namespace Quorvel::Tillwick
