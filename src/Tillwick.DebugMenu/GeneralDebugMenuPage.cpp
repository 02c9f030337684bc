/*
 * Fills four grids with buttons that change the farm in play, its clock, the player's progress and
 * the save. Most rewards go through Give to the RewardService, while levels, timers and the
 * tutorial step are set directly on the game's properties. Commands that replace the save end in
 * LoadFarmFromDisk, which first stops the farm in play from being written and then loads the farm
 * again. A command that can refuse returns the reason as text, and an empty text when it went
 * through.
 */
#include "Tillwick.DebugMenu/GeneralDebugMenuPage.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Clipboard.h"
#include "Kiln/base/PreferencesStore.h"
#include "Kiln/objects/Class.h"
#include "Quorvel.Kestrun/local/ServerAddress.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.Game/boot/clock/UnbiasedTimeService.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/cloud/login/KestrunSessionEvents.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/TimeAway.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/progression/calendar/DailyLoginService.h"
#include "Tillwick.Game/progression/research/TechTreeNodeState.h"
#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/SaveLoad.h"

#include <algorithm>
#include <filesystem>

namespace Quorvel::Tillwick {

static const Kiln::Listed<GeneralDebugMenuPage> listed;

// A timer that doesn't run may hold a mark below zero.
static void Prolong(const Kiln::Property<float>& timer, float seconds) {
    // A timer at -5 prolonged by 30 ends at 30, not at 25. One at 100 ends at 130.
    timer.Set(std::max(timer.Value(), 0.0F) + seconds);
}

void GeneralDebugMenuPage::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<GeneralDebugMenuPage>(info)
        .Field("Balances", &GeneralDebugMenuPage::_balances)
        .Field("Times", &GeneralDebugMenuPage::_times)
        .Field("Progress", &GeneralDebugMenuPage::_progress)
        .Field("Saves", &GeneralDebugMenuPage::_saveCommands)
        .Member("DebugBuild", &GeneralDebugMenuPage::_debugBuild)
        .Member("SkipGachaSequence", &GeneralDebugMenuPage::_skipGachaSequence);
}

void GeneralDebugMenuPage::OnCreated() {
    AddBalances();
    AddTimes();
    AddProgress();
    AddSaves();
    // Both properties take the settings' values before the subscriptions below are made.
    // Subscribing sends the current value at once, so in the other order the properties' defaults
    // would overwrite the settings.
    _debugBuild.Set(_settings->DebugBuild);
    _skipGachaSequence.Set(_settings->SkipGachaBoxSequence);
    Add(_debugBuild.Subscribe([this](bool on) { _settings->DebugBuild = on; }));
    Add(_skipGachaSequence.Subscribe([this](bool on) { _settings->SkipGachaBoxSequence = on; }));
}

// Balances and time

void GeneralDebugMenuPage::Give(RewardType type, BigDouble amount, const std::string& crop) {
    Service<RewardService>().GiveReward(
        {.Reward = {type, amount}, .IncomeType = IncomeType::Debug, .CropName = crop});
}

void GeneralDebugMenuPage::AddBalances() {
    const auto add = [this](const char* label, RewardType type, int amount) {
        _balances->AddButton(label, [this, type, amount] { Give(type, amount); });
    };
    // The buttons' functions capture this by reference. It refers to the game's own location and
    // not to a local copy, so it can still be used after this method has returned.
    const auto& farm = _game->CurrentLocation;
    _balances->AddButton("Coins x 890", [this, &farm] {
        // With 2 coins this gives 1780. With none the product is 0, and the lower bound of 10
        // makes sure that something is given.
        Give(RewardType::addToCoins, BigDouble::Max(10, farm.Money.Value() * 890));
    });
    _balances->AddButton("Seeds x 3", [this, &farm] {
        Give(RewardType::addToSeeds, BigDouble::Max(10, farm.PrestigePoints.Value() * 3));
    });
    add("150 gems", RewardType::addToGems, 150);
    add("50 shoeboxes", RewardType::addToShoeboxes, 50);
    add("25 research tokens", RewardType::addToResearchTokens, 25);
}

void GeneralDebugMenuPage::AddTimes() {
    constexpr int hour = 60 * 60;
    constexpr int day = 24 * hour;
    const std::pair<const char*, int> times[] = {
        {"30 seconds", 30}, {"10 minutes", 600}, {"2 hours", 2 * hour}, {"A day", day}, {"A week", 7 * day}};
    // The seconds are copied into each function, as the array is gone by the time a button is
    // pressed.
    for (const auto& [label, seconds] : times)
        _times->AddButton(label, [this, seconds = seconds] { DebugAdvanceGame(seconds); });
    _times->AddButton("Next calendar day", [this] { AddDayToDailyLoginReward(); });
    _times->AddButton("4 hours of rain", [this] { Prolong(_game->CurrentLocation.RainTimer, 4 * hour); });
    _times->AddButton("30 seconds of sun", [this] { Prolong(_game->Player.SunTimer, 30); });
}

// Moves the debug clock first and then has the farm live through the same number of seconds, so
// that clock and farm stay together. The cast loses nothing here: even a week, 604,800 seconds, is
// far below 16,777,216, up to which a float holds every whole number.
void GeneralDebugMenuPage::DebugAdvanceGame(int seconds) {
    UnbiasedTimeService::AddDebugSeconds(seconds);
    const auto time = static_cast<float>(seconds);
    Service<TimeAway>().AdvanceGame(time, time);
}

void GeneralDebugMenuPage::AddDayToDailyLoginReward() {
    auto& calendar = Service<DailyLoginService>();
    // The status leaves Success and comes back to it around the change, so whoever watches it sees
    // a sync end with the new date already in place. The debug clock that DebugAdvanceGame moves
    // isn't touched.
    calendar.TimeSyncStatus.Set(SyncStatus::Syncing);
    calendar.CurrentDateTime.Set(calendar.CurrentDateTime.Value() + Kiln::TimeSpan::FromDays(1));
    calendar.TimeSyncStatus.Set(SyncStatus::Success);
}

// Progress

void GeneralDebugMenuPage::AddProgress() {
    _progress->AddButton("Experience", [this] { debugLevelGiveXp(); });
    _progress->AddButton("Level up", [this] { return debugLevelUpPlayer(); });
    _progress->AddButton("Skip tutorial", [this] { SkipTutorial(); });
    _progress->AddButton("One more harvest", [this] {
        const auto& harvests = _game->CurrentLocation.HarvestsDone;
        harvests.Set(harvests.Value() + 1);
    });
    _progress->AddButton("All research", [this] { UnlockAllTechTree(); });
    _progress->AddButton("Open all beds", [this] { UnlockAll(); });
    _progress->AddButton("Raise all cards", [this] { LevelPlots(); });
    _progress->AddButton("Forget terms", [this] { debugResetAcceptedVersion(); });
}

// Gives the whole distance between two levels, not what the player still lacks. If the current
// entry stands at 100 and the next at 250, it gives 150, however much experience the player has.
void GeneralDebugMenuPage::debugLevelGiveXp() {
    const auto& xp = _game->PlayerXp;
    Give(RewardType::addToExp, xp.NextLevel.Value().level - xp.CurrentLevel.Value().level);
}

std::string GeneralDebugMenuPage::debugLevelUpPlayer() {
    const auto& level = _game->Player.Level;
    // With 50 entries in levels, a player at 49 can still go up, and one at 50 gets the refusal.
    if (level.Value() >= static_cast<int>(_game->PlayerXp.levels.size())) return "this is the highest level";
    debugLevelGiveXp();
    level.Set(level.Value() + 1);
    return "";
}

void GeneralDebugMenuPage::SkipTutorial() {
    _game->Player.PlayerGoalStep.Set(static_cast<int>(TutorialStep::completed));
    // Goes up one level at a time for as long as the experience allows it. The loop ends only when
    // CanUpgrade turns false, so that property has to follow Level at once.
    while (_game->PlayerXp.CanUpgrade.Value())
        _game->Player.Level.Set(_game->Player.Level.Value() + 1);
}

// A node without a highest level gets at least one.
void GeneralDebugMenuPage::UnlockAllTechTree() {
    // No node loses a level: with a maximum of 5, a node at 2 goes to 5 and one at 7 stays there.
    for (const auto& [id, node] : Service<TechTreeNodeStates>())
        node->Level.Set(std::max({node->Config().MaxUpgrades, node->Level.Value(), 1}));
}

// The next start asks for them.
void GeneralDebugMenuPage::debugResetAcceptedVersion() {
    // The accepted version is held both in the player's data and in the preferences, so both are
    // cleared.
    _game->Player.AcceptedVersion = 0;
    Service<Kiln::PreferencesStore>().DeleteKey("AcceptedVersion");
}

// Opening a bed puts another plot in its place.
void GeneralDebugMenuPage::UnlockAll() {
    for (const auto& card : _game->Player.CardDatas)
        if (card->CardLevels.Value() == CardLevel::Locked)
            Give(RewardType::uniqueGachaPieces, 4, card->IngredientName);
    // The loop runs over a copy, because opening a bed changes _game->Plots and would upset an
    // iteration over it. Plots that come in meanwhile aren't visited.
    const std::vector<Kiln::Ref<PlotManager>> plots(_game->Plots.begin(), _game->Plots.end());
    for (const auto& plot : plots)
        if (plot->State->Locked.Value())
            Service<Purchases>().ActivateAndUnlockPlotWithCropForFree(*plot, plot->Data->Name);
}

void GeneralDebugMenuPage::LevelPlots() {
    for (const auto& card : _game->Player.CardDatas)
        Give(RewardType::levelsToCrop, 1, card->IngredientName);
}

// The save

void GeneralDebugMenuPage::AddSaves() {
    _saveCommands->AddButton("Save now", [this] { _saves->Save(_game->Player, "debug"); });
    _saveCommands->AddButton("Copy the save", [this] { ManualLoad(); });
    _saveCommands->AddButton("Play a copied save", [this] { return ManualSave(); });
    _saveCommands->AddButton("Begin anew", [this] { return ResetSave(); });
    _saveCommands->AddButton("Report an error", [] {
        Debug::LogException(NonFatalException("This is a test non-fatal exception from Debug Menu"));
    });
}

// Copies the save to the clipboard, from which ManualSave takes it.
void GeneralDebugMenuPage::ManualLoad() {
    const auto save = _saves->BaseDataToJSON(_game->Player).PrintSave();
    Kiln::ApplicationFacts::Current().copyToClipboard(save);
}

// Replaces the farm with the one on the clipboard. Each refusal comes before LoadFarmFromDisk, so
// after one of them the farm in play goes on and is still saved. The new save has to be written
// before the load starts, since the load takes what is on disk.
std::string GeneralDebugMenuPage::ManualSave() {
    if (_game->ReloadingMain) return "the farm is being loaded";
    std::shared_ptr<BaseData> player;
    try {
        const auto save = Kiln::Json::ParseSave(Kiln::ReadClipboard());
        // A text that doesn't parse throws and is logged, and one without a PlayerId is passed
        // over. Both leave player null and end in the same refusal below.
        if (save.Has("PlayerId")) player = _saves->JSONToBaseData(save);
    } catch (const Kiln::Error& error) {
        Debug::LogWarning(std::string("[DebugMenu] The clipboard can't be read: ") + error.what());
    }
    if (!player) return "the clipboard has none";
    if (!_saves->SaveAsOne(*player, "debug", [] {})) return "it could not be written";
    LoadFarmFromDisk();
    return "";
}

std::string GeneralDebugMenuPage::ResetSave() {
    if (_game->ReloadingMain) return "the farm is being loaded";
    // The files are removed in the function that is handed to the load, after LoadFarmFromDisk has
    // stopped the player's writes. Otherwise the farm in play could be saved again after its files
    // are gone. The empty text below doesn't tell whether the removal worked, as ResetSaveGame
    // only logs its errors.
    LoadFarmFromDisk([this] {
        ResetSaveGame();
        UnbiasedTimeService::ResetDebugSeconds();
    });
    return "";
}

// The server inside the game would give the old farm back.
void GeneralDebugMenuPage::ResetSaveGame() const {
    // The first file error ends the whole block, so later steps are left out. It is caught here
    // and doesn't reach the load that called this.
    try {
        // The backup goes as well, as it would still hold the old farm. A file that doesn't exist
        // is no error for remove.
        for (const char* file : {SaveLoad::SAVE_FILE, SaveLoad::BAK_FILE})
            std::filesystem::remove(SaveLoad::GetPersistentDataPath() + file);
        const Kestrun::Local::ServerAddress server(Service<Kiln::Settings>());
        if (server.IsInside()) {
            std::filesystem::remove_all(server.DataPath());
            std::filesystem::create_directories(server.DataPath()); // it goes on there, with a new session
            Service<KestrunSessionEvents>().HandleSpecialEvent(Kestrun::SpecialEventType::SessionExpired);
        }
        Debug::Log("Save resetted.");
    } catch (const std::filesystem::filesystem_error& error) {
        Debug::LogError(std::string("Caught exception: ") + error.what() + " while removing save game.");
    }
}

// The farm in play isn't saved any more: it must not take the place of what is there.
void GeneralDebugMenuPage::LoadFarmFromDisk(std::function<void()> whenCovered) {
    // Writes are stopped before the load begins. ReloadingMain then makes ManualSave and ResetSave
    // refuse until it is cleared, which doesn't happen on this page. ManualSave passes no
    // function, so whenCovered may be empty.
    _saves->SetSuppressPlayerWrites(true);
    _game->ReloadingMain = true;
    _game->LoadBehindClouds({}, std::move(whenCovered));
}

} // namespace Quorvel::Tillwick
