/*
 * Declares the page whose buttons change the balances, time, progress and save of the running
 * farm. Fixed gifts and jumps in time are defined here and lead to Give and DebugAdvanceGame; the
 * longer commands are in the source file. The commands can be private because OnCreated itself
 * ties them to the buttons.
 */
#pragma once

#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.DebugMenu/pages/BaseDebugMenuPage.h"
#include "Tillwick.Game/farm/rewards/RewardType.h"

#include <string>

namespace Quorvel::Tillwick {

class GameSettings;
class SaveLoad;

// Changes the farm, the player's progress and the save. Commands that may fail return the reason.
class GeneralDebugMenuPage : public BaseDebugMenuPage {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

private:
    void debugAddMoney();
    void debugAddSeeds();
    // Fixed amounts, unlike those of debugAddMoney and debugAddSeeds, which grow with the balance.
    void debugAddGems() { Give(RewardType::addToGems, 150); }
    void debugAddBoxes() { Give(RewardType::addToShoeboxes, 50); }
    void debugAddResearchTokens() { Give(RewardType::addToResearchTokens, 25); }
    // Rewards for a crop need its name.
    void Give(RewardType type, BigDouble amount, const std::string& crop = "");

    // Jumps are given in seconds. The longest, 7 * 24 * 3600 = 604800, fits well into an int.
    void debugAdd30s() { DebugAdvanceGame(30); }
    void debugAdd10min() { DebugAdvanceGame(600); }
    void debugAdd2h() { DebugAdvanceGame(2 * 3600); }
    void debugAdd1d() { DebugAdvanceGame(24 * 3600); }
    void debugAdd1w() { DebugAdvanceGame(7 * 24 * 3600); }
    void DebugAdvanceGame(int seconds);
    void AddDayToDailyLoginReward();
    void AddRain();
    void AddSun();

    void debugLevelGiveXp();
    std::string debugLevelUpPlayer();
    void SkipTutorial();
    void debugResetTutorial();
    void debugChangeTutorialToEasiest();
    void debugChangeTutorialToHardest();
    void AddOneHarvest();
    void UnlockAllTechTree();
    void UnlockAll();
    void LevelPlots();
    void debugResetAcceptedVersion();

    void Save();
    void ManualLoad();
    // For this and ResetSave, an empty text means that the load was started, not that it is
    // finished.
    std::string ManualSave();
    std::string ResetSave();
    void LoadFarmFromDisk(std::function<void()> whenCovered = nullptr);
    void ThrowNonFatalException();

    Kiln::Need<GameSettings> _settings{*this};
    Kiln::Need<SaveLoad> _saves{*this};
    // Both apply until the farm is loaded again.
    Kiln::Property<bool> _debugBuild;
    Kiln::Property<bool> _skipGachaSequence; // only in debug builds

    // The grids are filled through the fields named in Describe, and must be there before
    // OnCreated adds the buttons.
    Kiln::Ref<CommandGrid> _balances;
    Kiln::Ref<CommandGrid> _times;
    Kiln::Ref<CommandGrid> _progress;
    Kiln::Ref<CommandGrid> _saveCommands;
    Kiln::Ref<CommandGrid> _tutorial;
};

} // namespace Quorvel::Tillwick
