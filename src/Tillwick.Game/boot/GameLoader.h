#pragma once

#include "Kiln/controls/Slider.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/data/IPlayerPrefs.h"
#include "Tillwick.Core/player/BaseData.h"
#include "Tillwick.Game/boot/LoadingManager.h"
#include "Tillwick.Game/clock/IServerTimeFetcher.h"
#include "Tillwick.Game/clock/UnbiasedTimeService.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/config/IAppUpdateService.h"
#include "Tillwick.Game/config/StringCache.h"

namespace Quorvel::Tillwick {

class AppBootState;
class CloudBootSteps;
class ConfigBootSteps;
class ContentBootSteps;
class PartnerBootSteps;
class TransitionAnimator;

// Starts the game: checks the save and the version, sets the clock, and opens the main farm. It is part of
// the first scene.
class GameLoader : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    void OnStart() override;
    void OnFrame() override; // moves the progress bar evenly, however long each step takes

    // Compares version numbers such as "1.2". Returns false if one of them can't be read.
    static bool IsVersionTooOld(const std::string& appVersion, const std::string& minimumVersion);

private:
    void SetupLoading();
    LoadingStatus ShowGameSplash();
    // Forgets tables that the backend sent to a much older version.
    LoadingStatus FlushCache();
    LoadingStatus CheckSupportedSaveVersion();
    Kiln::Stream<LoadingStatus> SyncServerTime();
    Kiln::Stream<LoadingStatus> AskServerTime();
    LoadingStatus CheckSupportedVersion();
    // Builds parts of the farm during the splash, for a few milliseconds in each frame.
    void BuildFarmAhead();
    Kiln::Stream<LoadingStatus> WaitForFarm();
    // Shows the splash for at least a second, because a shorter time looks like a flicker.
    Kiln::Stream<LoadingStatus> LetSplashBeSeen();
    Kiln::Stream<LoadingStatus> DoFinalLoadingStep();

    Kiln::Need<BaseData> _baseData{*this};
    Kiln::Need<StringCache> _stringCache{*this};
    Kiln::Need<const GameSettings> _settings{*this};
    Kiln::Need<UnbiasedTimeService> _timeService{*this};
    Kiln::Need<IServerTimeFetcher> _serverTime{*this};
    Kiln::Need<IAppUpdateService> _updates{*this};
    Kiln::Need<IPlayerPrefs> _preferences{*this};
    Kiln::Need<ContentBootSteps> _content{*this};
    Kiln::Need<PartnerBootSteps> _partners{*this};
    Kiln::Need<CloudBootSteps> _cloud{*this};
    Kiln::Need<ConfigBootSteps> _config{*this};
    Kiln::Need<AppBootState> _boot{*this};
    LoadingManager _loading;
    double _splashShownAt = 0;
    bool _isFarmBuilt = false;

    Kiln::Ref<TransitionAnimator> _transition;
    Kiln::Ref<Kiln::SceneObject> _gameSplash;
    Kiln::Ref<Kiln::Slider> _progress;
};

} // namespace Quorvel::Tillwick
