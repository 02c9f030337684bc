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

// Starts the game: checks the save and the version, sets the clock, and opens the main farm. It stands in the
// first scene.
class GameLoader : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    void OnStart() override;
    void OnFrame() override; // fills the bar evenly, though the steps are of very different lengths

    // Compares version numbers such as "1.2". One that can't be read is not too old.
    static bool IsVersionTooOld(const std::string& appVersion, const std::string& minimumVersion);

private:
    void SetupLoading();
    LoadingStatus ShowGameSplash();
    // Texts that the backend sent to a much older version are no use any more.
    LoadingStatus FlushCache();
    LoadingStatus CheckSupportedSaveVersion();
    Kiln::Stream<LoadingStatus> SyncServerTime();
    Kiln::Stream<LoadingStatus> AskServerTime();
    LoadingStatus CheckSupportedVersion();
    // Reads what the farm is made of while the splash is seen, some of it in each frame.
    void BuildFarmAhead();
    Kiln::Stream<LoadingStatus> WaitForFarm();
    // However quick the loading was: a picture that is gone at once is a mere flicker.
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
