/*
 * Fills five grids with command buttons and carries out their commands on the running farm and its
 * save. OnCreated ties each button to a method. Gifts go through Give to the RewardService and
 * jumps in time through DebugAdvanceGame, while other commands set values of the player or the
 * location directly. ManualSave and ResetSave replace the farm: both refuse while a load is
 * running, and both end in LoadFarmFromDisk, which stops writes of the current player before it
 * loads again.
 */
#include "Tillwick.DebugMenu/pages/GeneralDebugMenuPage.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Clipboard.h"
#include "Kiln/base/PreferencesStore.h"
#include "Kiln/objects/Class.h"
#include "Quorvel.Kestrun/local/ServerAddress.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/clock/UnbiasedTimeService.h"
#include "Tillwick.Game/cloud/login/KestrunSessionEvents.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/TimeAway.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/progression/calendar/DailyLoginService.h"
#include "Tillwick.Game/progression/career/PlayerXp.h"
#include "Tillwick.Game/progression/research/TechTreeNodeState.h"
#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/SaveLoad.h"
#include "Tillwick.General.Consent/TosPrompt.h"

#include <algorithm>
#include <filesystem>

namespace Quorvel::Tillwick {

static const Kiln::Listed<GeneralDebugMenuPage> listed;

// Adds time to a timer. A stopped timer may have a special value below zero, which counts as 0.
static void Prolong(Kiln::Property<float>& timer, float seconds) {
    // A timer at -1 that gets 30 seconds ends at 30, not at 29. One at 10 ends at 40.
    timer.Set(std::max(timer.Value(), 0.0F) + seconds);
}

void GeneralDebugMenuPage::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<GeneralDebugMenuPage>(info)
        .Field("Balances", &GeneralDebugMenuPage::_balances)
        .Field("Times", &GeneralDebugMenuPage::_times)
        .Field("Progress", &GeneralDebugMenuPage::_progress)
        .Field("Saves", &GeneralDebugMenuPage::_saveCommands)
        .Field("Tutorial", &GeneralDebugMenuPage::_tutorial)
        .Member("DebugBuild", &GeneralDebugMenuPage::_debugBuild)
        .Member("SkipGachaSequence", &GeneralDebugMenuPage::_skipGachaSequence);
}

void GeneralDebugMenuPage::OnCreated() {
    using Page = GeneralDebugMenuPage;
    // The command is a generic parameter because some methods return nothing and others a text.
    // The inner lambda passes on whatever the method returns.
    const auto add = [this](const Kiln::Ref<CommandGrid>& grid, const char* label, auto command) {
        grid->AddButton(label, [this, command] { return (this->*command)(); });
    };
    add(_balances, "Coins x 890", &Page::debugAddMoney);
    add(_balances, "Seeds x 3", &Page::debugAddSeeds);
    add(_balances, "150 gems", &Page::debugAddGems);
    add(_balances, "50 shoeboxes", &Page::debugAddBoxes);
    add(_balances, "25 research tokens", &Page::debugAddResearchTokens);

    add(_times, "30 seconds", &Page::debugAdd30s);
    add(_times, "10 minutes", &Page::debugAdd10min);
    add(_times, "2 hours", &Page::debugAdd2h);
    add(_times, "A day", &Page::debugAdd1d);
    add(_times, "A week", &Page::debugAdd1w);
    add(_times, "Next calendar day", &Page::AddDayToDailyLoginReward);
    add(_times, "4 hours of rain", &Page::AddRain);
    add(_times, "30 seconds of sun", &Page::AddSun);

    add(_progress, "Experience", &Page::debugLevelGiveXp);
    add(_progress, "Level up", &Page::debugLevelUpPlayer);
    add(_progress, "One more harvest", &Page::AddOneHarvest);
    add(_progress, "All research", &Page::UnlockAllTechTree);
    add(_progress, "Open all beds", &Page::UnlockAll);
    add(_progress, "Raise all cards", &Page::LevelPlots);
    add(_progress, "Forget terms", &Page::debugResetAcceptedVersion);
    add(_progress, "Skip tutorial", &Page::SkipTutorial);

    add(_saveCommands, "Save now", &Page::Save);
    // The method names run against the labels here: ManualLoad copies the save out, and ManualSave
    // takes one in.
    add(_saveCommands, "Copy the save", &Page::ManualLoad);
    add(_saveCommands, "Play a copied save", &Page::ManualSave);
    add(_saveCommands, "Begin anew", &Page::ResetSave);
    add(_saveCommands, "Report an error", &Page::ThrowNonFatalException);

    add(_tutorial, "Usual", &Page::debugResetTutorial);
    add(_tutorial, "Easiest", &Page::debugChangeTutorialToEasiest);
    add(_tutorial, "Hardest", &Page::debugChangeTutorialToHardest);

    // The properties take over the settings before they are subscribed. The other way round, their
    // initial values could be written into the settings.
    _debugBuild.Set(_settings->DebugBuild);
    _skipGachaSequence.Set(_settings->SkipGachaBoxSequence);
    Add(_debugBuild.Subscribe([this](bool on) { _settings->DebugBuild = on; }));
    Add(_skipGachaSequence.Subscribe([this](bool on) { _settings->SkipGachaBoxSequence = on; }));
}

// Balances and time

void GeneralDebugMenuPage::Give(RewardType type, BigDouble amount, const std::string& crop) {
    // The income type marks the gift as a debug one, so that it can be told apart from what the
    // player earns.
    Service<RewardService>().GiveReward(
        {.Reward = {type, amount}, .IncomeType = IncomeType::Debug, .CropName = crop});
}

void GeneralDebugMenuPage::debugAddMoney() {
    // The gift is 890 times the balance, so 100 coins ask for 89000 more. With no coins the
    // product would be 0, and the minimum of 10 applies.
    Give(RewardType::addToCoins, BigDouble::Max(10, _game->CurrentLocation.Money.Value() * 890));
}

void GeneralDebugMenuPage::debugAddSeeds() {
    // The gift is a multiple of PrestigePoints: 4 give 12 seeds, while 3 would give 9 and are
    // raised to 10.
    Give(RewardType::addToSeeds, BigDouble::Max(10, _game->CurrentLocation.PrestigePoints.Value() * 3));
}

void GeneralDebugMenuPage::DebugAdvanceGame(int seconds) {
    // The clock moves before the farm does, so that code which reads it during AdvanceGame already
    // gets the later time. ResetSave takes the added seconds back.
    UnbiasedTimeService::AddDebugSeconds(seconds);
    // A float holds whole numbers exactly up to 16777216, so even the 604800 seconds of a week
    // lose nothing.
    const auto time = static_cast<float>(seconds);
    Service<TimeAway>().AdvanceGame(time, time);
}

// Moves only the date of the calendar. Unlike DebugAdvanceGame, it adds nothing to the debug clock
// and doesn't advance the farm.
void GeneralDebugMenuPage::AddDayToDailyLoginReward() {
    auto& calendar = Service<DailyLoginService>();
    // The status leaves Success and returns to it, so that there is a change even if it was
    // Success before. The date is set in between, so that whoever reacts to Success reads the new
    // day.
    calendar.TimeSyncStatus.Set(SyncStatus::Syncing);
    calendar.CurrentDateTime.Set(calendar.CurrentDateTime.Value() + Kiln::TimeSpan::FromDays(1));
    calendar.TimeSyncStatus.Set(SyncStatus::Success);
    Debug::Log("Current DateTime " + calendar.CurrentDateTime.Value().ToString("d MMMM yyyy"));
}

// Rain belongs to the current location, but sun to the player. With 600 seconds of rain left, 4 *
// 3600 more make 15000.
void GeneralDebugMenuPage::AddRain() { Prolong(_game->CurrentLocation.RainTimer, 4 * 3600); }
void GeneralDebugMenuPage::AddSun() { Prolong(_game->Player.SunTimer, 30); }

// Progress

void GeneralDebugMenuPage::debugLevelGiveXp() {
    // The field level of these entries is used as an amount of experience. If it is 300 for the
    // current level and 500 for the next, the gift is 200, whatever part of the way the player has
    // already gone.
    const auto& xp = _game->PlayerXp;
    Give(RewardType::addToExp, xp.NextLevel.Value().level - xp.CurrentLevel.Value().level);
}

std::string GeneralDebugMenuPage::debugLevelUpPlayer() {
    auto& level = _game->Player.Level;
    // The number of entries is the highest level: with 50 entries, level 49 can still rise, but
    // level 50 can't.
    if (level.Value() >= static_cast<int>(_game->PlayerXp.levels.size()))
        return "The player has the highest level.";
    // The experience comes first, while Level still has the old value, because the gift is
    // measured from the current level to the next.
    debugLevelGiveXp();
    level.Set(level.Value() + 1);
    return "";
}

void GeneralDebugMenuPage::SkipTutorial() {
    _game->Player.PlayerGoalStep.Set(static_cast<int>(TutorialStep::completed));
    // The experience may be enough for several levels. CanUpgrade is read again after each one, so
    // the loop relies on it to follow Level at once and to turn false in the end.
    while (_game->PlayerXp.CanUpgrade.Value())
        _game->Player.Level.Set(_game->Player.Level.Value() + 1);
}

// These only set a value in the save, for future tutorials.
void GeneralDebugMenuPage::debugResetTutorial() { _game->Player.TutorialDifficulty.SetAndNotify(0); }
// The buttons stand for 0 as usual, 2 as easiest and 4 as hardest, so the numbers don't rise with
// the difficulty.
void GeneralDebugMenuPage::debugChangeTutorialToEasiest() {
    _game->Player.TutorialDifficulty.SetAndNotify(2);
}
void GeneralDebugMenuPage::debugChangeTutorialToHardest() {
    _game->Player.TutorialDifficulty.SetAndNotify(4);
}

// Raises only the counter. No plot is harvested and no reward is given here.
void GeneralDebugMenuPage::AddOneHarvest() {
    auto& harvests = _game->CurrentLocation.HarvestsDone;
    harvests.Set(harvests.Value() + 1);
}

// Nodes without a highest level get at least level 1.
void GeneralDebugMenuPage::UnlockAllTechTree() {
    // The present level takes part so that no node is lowered: with a maximum of 5, level 3
    // becomes 5, but with a maximum of 0 it stays 3.
    for (const auto& [id, node] : _game->Player.TechTreeNodeProgress)
        node->Level.Set(std::max({node->Config->MaxUpgrades, node->Level.Value(), 1}));
}

// The next start asks for the terms again.
void GeneralDebugMenuPage::debugResetAcceptedVersion() {
    // The accepted version is kept both in the player's data and in the preferences. Both must go,
    // or the one that is left could still count as an acceptance.
    _game->Player.AcceptedVersion = 0;
    Service<Kiln::PreferencesStore>().DeleteKey(TosPrompt::AcceptedVersionKey);
}

// Works on a copy of the plots, because opening a bed replaces its plot.
void GeneralDebugMenuPage::UnlockAll() {
    // Cards that are still locked get four pieces each, before any bed is opened with its crop.
    for (const auto& card : _game->Player.CardDatas)
        if (card->CardLevels.Value() == CardLevel::Locked)
            Give(RewardType::uniqueGachaPieces, 4, card->IngredientName);
    const std::vector<Kiln::Ref<PlotManager>> plots(_game->Plots.begin(), _game->Plots.end());
    // Beds that are already open are skipped, so a second press doesn't plant them anew.
    for (const auto& plot : plots)
        if (plot->State->Locked.Value())
            Service<Purchases>().ActivateAndUnlockPlotWithCropForFree(*plot, plot->Data->Name);
}

void GeneralDebugMenuPage::LevelPlots() {
    // Locked cards are included, because their state isn't checked here.
    for (const auto& card : _game->Player.CardDatas)
        Give(RewardType::levelsToCrop, 1, card->IngredientName);
}

// The save

void GeneralDebugMenuPage::Save() { _saves->Save(_game->Player, "debug"); }

// The exception is only created and logged, not thrown, so the command returns as usual.
void GeneralDebugMenuPage::ThrowNonFatalException() {
    Debug::LogException(NonFatalException("This is a test non-fatal exception from Debug Menu"));
}

// Copies the save to the clipboard, from which ManualSave reads it.
void GeneralDebugMenuPage::ManualLoad() {
    // Prints the player in memory, not the file on the disk, so changes that haven't been saved
    // yet are included.
    const auto save = _saves->BaseDataToJSON(_game->Player).PrintSave();
    Kiln::ApplicationFacts::Current().copyToClipboard(save);
}

std::string GeneralDebugMenuPage::ManualSave() {
    if (_game->ReloadingMain) return "The farm is being loaded.";
    // Stays null if the text can't be parsed, if it has no PlayerId or if no player comes out of
    // it. All of these end in the same message, before anything is written.
    std::shared_ptr<BaseData> player;
    try {
        const auto save = Kiln::Json::ParseSave(Kiln::ReadClipboard());
        if (save.Has("PlayerId")) player = _saves->JSONToBaseData(save);
    } catch (const Kiln::Error& error) {
        Debug::LogWarning(std::string("[DebugMenu] The clipboard can't be read: ") + error.what());
    }
    if (!player) return "The clipboard has no save.";
    // The save must be on the disk before the load, which takes the farm from there. If writing
    // fails, the current farm simply goes on.
    if (!_saves->SaveAsOne(*player, "debug", [] {})) return "The save could not be written.";
    LoadFarmFromDisk();
    return "";
}

// Deletes the save, and resets the server inside the game, which would give the old farm back.
static void ResetSaveGame(const Kiln::Settings& settings, KestrunSessionEvents& session) {
    // A file error is logged and goes no further, so that the load which called this function
    // still takes place.
    try {
        // The backup goes too, because it would still hold an old farm. For a file that doesn't
        // exist, remove returns false and reports no error.
        for (const char* file : {SaveLoad::SAVE_FILE, SaveLoad::BAK_FILE})
            std::filesystem::remove(SaveLoad::GetPersistentDataPath() + file);
        const Kestrun::Local::ServerAddress server(settings);
        if (server.IsInside()) {
            std::filesystem::remove_all(server.DataPath());
            std::filesystem::create_directories(server.DataPath()); // the server still needs the folder
            // Comes after the data is gone, so that the session which was opened on the old data
            // isn't carried on with the emptied folder.
            session.HandleSpecialEvent(Kestrun::SpecialEventType::SessionExpired);
        }
        Debug::Log("Save resetted.");
    } catch (const std::filesystem::filesystem_error& error) {
        Debug::LogError(std::string("Caught exception: ") + error.what() + " while removing save game.");
    }
}

std::string GeneralDebugMenuPage::ResetSave() {
    if (_game->ReloadingMain) return "The farm is being loaded.";
    // Doesn't use this menu, which may be gone before the clouds cover the farm.
    LoadFarmFromDisk([&settings = Service<Kiln::Settings>(), &session = Service<KestrunSessionEvents>()] {
        // Runs after LoadFarmFromDisk has stopped the writes, so the old player can't be saved
        // again between the deletion and the load. This may be after ResetSave has returned.
        ResetSaveGame(settings, session);
        // Takes back the seconds added by DebugAdvanceGame, so that the new farm doesn't begin in
        // the future.
        UnbiasedTimeService::ResetDebugSeconds();
    });
    return "";
}

// The current farm isn't saved any more, because it must not replace the save on the disk.
void GeneralDebugMenuPage::LoadFarmFromDisk(std::function<void()> whenCovered) {
    // Both are set at once, not only when the clouds have closed. Otherwise the old farm could
    // still be saved in the meantime, or a second command could start another load.
    _saves->SetSuppressPlayerWrites(true);
    _game->ReloadingMain = true;
    _game->LoadBehindClouds([whenCovered = std::move(whenCovered)] {
        // ManualSave passes no function, and calling an empty one would throw. A given one
        // finishes before the arguments are returned, so the disk is ready for the load.
        if (whenCovered) whenCovered();
        return MainArguments();
    });
}

} // namespace Quorvel::Tillwick
