/*
 * Declares a page whose four command grids call its private methods. These work on the game, the
 * settings and the save that the page needs from its surroundings, and fetch other services
 * through Service at the moment of use. Methods that return a string give the reason for a
 * refusal, or an empty text.
 */
#pragma once

#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.DebugMenu/CommandGrid.h"
#include "Tillwick.Game/farm/rewards/RewardType.h"

#include <string>

namespace Quorvel::Tillwick {

class GameService;
class GameSettings;
class SaveLoad;

// Changes the farm, the player's progress and the save.
class GeneralDebugMenuPage : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

private:
    void AddBalances();
    void AddTimes();
    void AddProgress();
    void AddSaves();

    // Crops' rewards need the crop.
    void Give(RewardType type, BigDouble amount, const std::string& crop = "");
    void DebugAdvanceGame(int seconds);
    void debugLevelGiveXp();
    std::string debugLevelUpPlayer();
    void SkipTutorial();
    void UnlockAllTechTree();
    void AddDayToDailyLoginReward();
    void UnlockAll();
    void LevelPlots();
    void debugResetAcceptedVersion();
    void ManualLoad();
    std::string ManualSave();
    std::string ResetSave();
    void ResetSaveGame() const;
    // Shared by ManualSave, which has written the new save beforehand, and ResetSave, which passes
    // the removal of the old one as whenCovered.
    void LoadFarmFromDisk(std::function<void()> whenCovered = nullptr);

    // Asks the container at each call, so a service is looked up when its button is pressed and
    // not when the page is created.
    template <class T> T& Service() const { return _instantiator->Container.Get<T>(); }

    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<GameService> _game{*this};
    Kiln::Need<GameSettings> _settings{*this};
    Kiln::Need<SaveLoad> _saves{*this};
    // Both hold until the farm is loaded anew.
    const Kiln::Property<bool> _debugBuild;
    const Kiln::Property<bool> _skipGachaSequence; // in debug builds

    Kiln::Ref<CommandGrid> _balances;
    Kiln::Ref<CommandGrid> _times;
    Kiln::Ref<CommandGrid> _progress;
    Kiln::Ref<CommandGrid> _saveCommands;
};

} // namespace Quorvel::Tillwick
