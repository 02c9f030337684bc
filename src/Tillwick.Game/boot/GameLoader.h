#pragma once

#include "Kiln/controls/Slider.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/data/IPlayerPrefs.h"
#include "Tillwick.Core/player/BaseData.h"
#include "Tillwick.Game/boot/IAppUpdateService.h"
#include "Tillwick.Game/boot/LoadingManager.h"
#include "Tillwick.Game/boot/clock/IServerTimeFetcher.h"
#include "Tillwick.Game/boot/clock/UnbiasedTimeService.h"
#include "Tillwick.Game/config/GameSettings.h"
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
    void Init(BaseData& baseData, StringCache& stringCache, const GameSettings& settings,
              UnbiasedTimeService& timeService, IServerTimeFetcher& serverTime, IAppUpdateService& updates,
              IPlayerPrefs& preferences, ContentBootSteps& content, PartnerBootSteps& partners,
              CloudBootSteps& cloud, AppBootState& boot, ConfigBootSteps& config);
    static constexpr auto Injection = &GameLoader::Init;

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

    BaseData* _baseData = nullptr;
    StringCache* _stringCache = nullptr;
    const GameSettings* _settings = nullptr;
    UnbiasedTimeService* _timeService = nullptr;
    IServerTimeFetcher* _serverTime = nullptr;
    IAppUpdateService* _updates = nullptr;
    IPlayerPrefs* _preferences = nullptr;
    ContentBootSteps* _content = nullptr;
    PartnerBootSteps* _partners = nullptr;
    CloudBootSteps* _cloud = nullptr;
    ConfigBootSteps* _config = nullptr;
    AppBootState* _boot = nullptr;
    LoadingManager _loading;
    double _splashShownAt = 0;
    bool _isFarmBuilt = false;

    Kiln::Ref<TransitionAnimator> _transition;
    Kiln::Ref<Kiln::SceneObject> _gameSplash;
    Kiln::Ref<Kiln::Slider> _progress;
};

} // namespace Quorvel::Tillwick
