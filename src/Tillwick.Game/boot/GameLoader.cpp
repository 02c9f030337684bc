/*
 * Takes the game from the splash to the farm. OnStart fills a LoadingManager with steps and plays
 * it; OnFrame meanwhile moves the progress bar and, late in the loading, builds the farm piece by
 * piece. Steps talk to the manager through LoadingStatus: Ready goes on, and StopLoading leaves
 * the player at the force update dialog. OnFrame and the steps share _isFarmBuilt, for which
 * WaitForFarm waits before the last step opens the main scene.
 */
#include "Tillwick.Game/boot/GameLoader.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.Game/boot/CloudBootSteps.h"
#include "Tillwick.Game/boot/ConfigBootSteps.h"
#include "Tillwick.Game/boot/ContentBootSteps.h"
#include "Tillwick.Game/boot/GooglePlayServicesChecker.h"
#include "Tillwick.Game/boot/PartnerBootSteps.h"
#include "Tillwick.Game/cloud/login/AppBootState.h"
#include "Tillwick.Game/config/AppVersion.h"
#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/config/TSVParser.h"
#include "Tillwick.Game/save/SaveFileVersionCheck.h"
#include "Tillwick.Game/ui/parts/TransitionAnimator.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<GameLoader> listed;

void GameLoader::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<GameLoader>(info)
        .Field("Transition", &GameLoader::_transition)
        .Field("GameSplash", &GameLoader::_gameSplash)
        .Field("Progress", &GameLoader::_progress);
}

// If the device's services are outdated, waits until the player has updated them and comes back.
void GameLoader::OnStart() {
    // The steps must be in place before StartLoading, which walks through the list and holds
    // references into it.
    SetupLoading();
    const auto resumed = Kiln::Engine::Current().WhenPaused().Filter(RXExt::IsFalse);
    // StartWith(false) makes the first check at once, without waiting for a pause. First lets a
    // single value through, so later returns to the game can't start the loading twice.
    Add(resumed.StartWith(false)
            .First([](bool) { return GooglePlayServicesChecker::UpToDate(); })
            .Subscribe([this](bool) { Play(_loading.StartLoading()); }));
}

void GameLoader::OnFrame() {
    const float reached = static_cast<float>(_loading.Progress.Value()) / 100;
    const auto step = static_cast<float>(Kiln::Engine::Current().clock.FrameSeconds());
    // The bar gains at most the frame's length in seconds, so a full sweep takes at least one
    // second. With the bar at 0.15, a step at 50 percent and a frame of 0.02 seconds, it moves to
    // 0.17, and it stops at 0.5.
    _progress->SetWithoutNotice(std::min(reached, _progress->GetValue() + step));
    if (_loading.Progress.Value() >= 85) BuildFarmAhead(); // while the cloud steps wait
}

// Steps run in the order of these calls; the numbers only feed the progress value, so two steps
// may share 86. Keep them rising, or the bar jumps back. OnFrame starts to build the farm at 85,
// so WaitForFarm needs a number of at least 85, or it would wait forever.
void GameLoader::SetupLoading() {
    _loading.AddLoadingStep(1, "ShowGameSplash", [this] { return ShowGameSplash(); });
    _loading.AddLoadingStep(5, "FlushCache", [this] { return FlushCache(); });
    _loading.AddLoadingStepAsync(6, "DoFirebaseAppInitialisationStep",
                                 [this] { return _partners->DoFirebaseAppInitialisationStep(); });
    _loading.AddLoadingStep(15, "CheckSupportedSaveVersion", [this] { return CheckSupportedSaveVersion(); });
    _loading.AddLoadingStepAsync(50, "SetupConsentRunnerLoadingStep",
                                 [this] { return _partners->SetupConsentRunnerLoadingStep(); });
    _loading.AddLoadingStepAsync(70, "CollectConsents", [this] { return _partners->CollectConsents(); });
    _loading.AddLoadingStepAsync(75, "WaitForAdServiceInitialized",
                                 [this] { return _partners->WaitForAdServiceInitialized(); });
    _loading.AddLoadingStepAsync(80, "SyncServerTime", [this] { return SyncServerTime(); });
    _loading.AddLoadingStepAsync(83, "InitializeContentCatalog",
                                 [this] { return _content->InitializeCatalog(); });
    _loading.AddLoadingStepAsync(84, "LoadAlwaysContentBundles",
                                 [this] { return _content->LoadAlwaysBundles(); });
    _loading.AddLoadingStepAsync(85, "CloudAuthorization", [this] { return _cloud->CloudAuthorization(); });
    _loading.AddLoadingStepAsync(86, "ParseAndOverrideKestrunConfigs",
                                 [this] { return _config->ParseAndOverrideKestrunConfigs(); });
    // Must follow the step above, which gets the minimum version that this check compares with.
    _loading.AddLoadingStep(86, "CheckSupportedVersion", [this] { return CheckSupportedVersion(); });
    _loading.AddLoadingStepAsync(87, "CloudSaves", [this] { return _cloud->CloudSaves(); });
    _loading.AddLoadingStepAsync(88, "CampaignsDownload", [this] { return _config->CampaignsDownload(); });
    _loading.AddLoadingStepAsync(90, "WaitForFarm", [this] { return WaitForFarm(); });
    _loading.AddLoadingStepAsync(99, "LetSplashBeSeen", [this] { return LetSplashBeSeen(); });
    _loading.AddLoadingStepAsync(100, "DoFinalLoadingStep", [this] { return DoFinalLoadingStep(); });
}

LoadingStatus GameLoader::ShowGameSplash() {
    _gameSplash->SetActive(true);
    _splashShownAt = Kiln::Engine::Current().clock.Time();
    return LoadingStatus::Ready;
}

LoadingStatus GameLoader::FlushCache() {
    if (_baseData->dataVersion > 2) return LoadingStatus::Ready;
    std::optional<std::string> settings;
    // Settings is read before the cache is emptied and put back afterwards. If reading fails, the
    // error is logged and the cache is emptied all the same, without Settings.
    try {
        if (_stringCache->Exists("Settings")) settings = _stringCache->Get("Settings");
    } catch (const Kiln::Error& error) {
        Debug::LogException(error);
    }
    _stringCache->Empty();
    TSVParser::parser().EmptyCache();
    if (settings) _stringCache->Cache("Settings", *settings);
    return LoadingStatus::Ready;
}

LoadingStatus GameLoader::CheckSupportedSaveVersion() {
    if (!SaveFileVersionCheck::IsNewerThanSupported(_baseData->SaveFileVersion)) return LoadingStatus::Ready;
    Debug::LogErrorFormat(
        "[Loading] Save file version {0} is newer than supported {1}; boot stops at the force "
        "update dialog.",
        _baseData->SaveFileVersion, GameSettings::SAVE_FILE_VERSION);
    _updates->ShowForceUpdateDialog();
    return LoadingStatus::StopLoading;
}

// Waits for the time server for five seconds at most.
Kiln::Stream<LoadingStatus> GameLoader::SyncServerTime() {
    if (_timeService->IsServerTimeSyncedThisSession().Value()) return Kiln::Just(LoadingStatus::Ready);
    const auto enough = Kiln::Timer(5).Map([](std::int64_t) { return LoadingStatus::Ready; });
    // Whichever comes sooner ends the step. AskServerTime has no limit of its own on retries, so
    // this timer is what keeps a device without a connection from waiting forever.
    return Kiln::Merge<LoadingStatus>(AskServerTime(), enough).First();
}

// Asks again a second after a failure.
Kiln::Stream<LoadingStatus> GameLoader::AskServerTime() {
    return _serverTime->Fetch().FlatMap(
        [this](const ServerTimeResult& result) -> Kiln::Stream<LoadingStatus> {
            // Failure alone leads to a retry. Success sets the clock, and another kind of result
            // lets the loading go on with the clock as it was.
            if (result.Kind == ServerTimeResultKind::Failure)
                return Kiln::Timer(1).FlatMap([this](std::int64_t) { return AskServerTime(); });
            if (result.Kind == ServerTimeResultKind::Success)
                _timeService->SyncFromServerTime(result.ServerTicks);
            return Kiln::Just(LoadingStatus::Ready);
        });
}

bool GameLoader::IsVersionTooOld(const std::string& appVersion, const std::string& minimumVersion) {
    const auto app = ParseVersion(appVersion);
    const auto minimum = ParseVersion(minimumVersion);
    // An equal version is still allowed: "1.3" with a minimum of "1.3" gives false, while "1.2"
    // gives true.
    if (app && minimum) return *app < *minimum;
    Debug::LogException(NonFatalException("[Loading] Unparsable version, version guard skipped. App '" +
                                          appVersion + "', minimum '" + minimumVersion + "'"));
    return false;
}

LoadingStatus GameLoader::CheckSupportedVersion() {
    if (!IsVersionTooOld(Kiln::ApplicationFacts::Current().version, _settings->MinimumSupportedVersion()))
        return LoadingStatus::Ready;
    _updates->ShowForceUpdateDialog();
    return LoadingStatus::StopLoading;
}

void GameLoader::BuildFarmAhead() {
    auto& engine = Kiln::Engine::Current();
    // The budget is 10 milliseconds a frame. The clock is read only between pieces, so one slow
    // piece can overrun it. BuildAhead returns false once nothing is left to build, which sets the
    // flag for good.
    const double end = engine.clock.MonotonicSeconds() + 0.01;
    while (!_isFarmBuilt && engine.clock.MonotonicSeconds() < end)
        _isFarmBuilt = !engine.templates.BuildAhead("Main");
}

Kiln::Stream<LoadingStatus> GameLoader::WaitForFarm() {
    return Kiln::EveryFrame().Map(
        [this](std::int64_t) { return _isFarmBuilt ? LoadingStatus::Ready : LoadingStatus::Loading; });
}

Kiln::Stream<LoadingStatus> GameLoader::LetSplashBeSeen() {
    const double seen = Kiln::Engine::Current().clock.Time() - _splashShownAt;
    // A splash seen for 0.4 seconds stays 0.6 more; after 3 seconds the difference is -2, which
    // max turns into no wait.
    return Kiln::Timer(std::max(0.0, 1 - seen)).Map([](std::int64_t) { return LoadingStatus::Ready; });
}

Kiln::Stream<LoadingStatus> GameLoader::DoFinalLoadingStep() {
    _boot->CompletePreloader();
    _preferences->SetInt(_settings->LoginEventSentThisRuntimeFlagKey, 0);
    MainArguments arguments;
    arguments.Transition = _transition;
    _transition->StartTransition();
    // The scene starts to load only once the transition has started. This lambda runs after the
    // method has returned, so it keeps its own copy of the arguments, and the inner one holds on
    // to load until it is done.
    return _transition->OnceStarted().FlatMap([arguments](auto) {
        const auto load = Kiln::Engine::Current().scenes.LoadWhenAllowed("Main", arguments);
        load->Allow();
        return load->IsDone().Map(
            [load](bool done) { return done ? LoadingStatus::Ready : LoadingStatus::Loading; });
    });
}

} // namespace Quorvel::Tillwick
