/*
 * Checks SaveLoad against real files: the encrypted save, its backup, and the damaged files that
 * are set aside. SaveCoins and LoadedCoins use the number of coins to tell one save from another,
 * while Stored reads the file directly and so causes none of the repairs that a load may make.
 * Tests damage or block the files between those calls and then look at what is loaded and what
 * remains on disk. The last one kills a child process at successive system calls to interrupt
 * saving at many points.
 */
#include "Tillwick.Game/save/SaveLoad.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Game/save/InitialBaseDataFactory.h"
#include "Tillwick.Game/save/LateGameSave.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/SaveFileVersionCheck.h"
#include "Tillwick.Game/save/SaveServices.h"
#include "Tillwick.Game/texts/KeysAsTexts.h"

#include <csignal>
#include <filesystem>
#include <sys/ptrace.h>
#include <sys/wait.h>
#include <unistd.h>

namespace Quorvel::Tillwick {

using Kiln::Json;
using Kiln::LogLevel;

class SaveLoadTest : public Kiln::EngineTest {
protected:
    // Puts nothing between folder and name, so a name has to bring its own slash, as "/elsewhere"
    // does.
    static std::string Path(const std::string& name) { return SaveLoad::GetPersistentDataPath() + name; }
    std::string Encrypted(const std::string& json) const { return save.encryptor.Encrypt(json); }
    Json Stored() const {
        return Json::ParseSave(save.encryptor.Decrypt(Kiln::ReadFile(Path(SaveLoad::SAVE_FILE))));
    }
    // Saves a new player with this many coins.
    void SaveCoins(int coins) {
        // A new record in each call, so nothing is taken over from the save on disk.
        const auto player = std::dynamic_pointer_cast<PlayerData>(save.loader.Create());
        player->Money.Set(coins);
        save.saveLoad.Save(*player, "test");
    }
    int LoadedCoins() {
        return std::dynamic_pointer_cast<PlayerData>(save.saveLoad.Load())->Money.Value().ToInt();
    }

    const Kiln::LogSink log;
    const SaveTables tables;
    SaveServices save{tables.settings};
    const std::string savePath = Path(SaveLoad::SAVE_FILE);
    const std::string backupPath = Path(SaveLoad::BAK_FILE);
};

TEST_F(SaveLoadTest, ANewPlayerIsSavedAtOnce) {
    const auto player = save.saveLoad.Load();
    EXPECT_EQ(Stored().Find("LastSavedBy")->Text(), "Initial");
    // There was no earlier save to copy. The backup appears when the next load finds a good save.
    EXPECT_FALSE(std::filesystem::exists(backupPath));
    EXPECT_EQ(save.saveLoad.Load()->playerId, player->playerId);
    EXPECT_TRUE(std::filesystem::exists(backupPath));
}

TEST_F(SaveLoadTest, ADamagedSaveIsSetAsideAndReplacedByItsBackup) {
    SaveCoins(1);
    const std::string whole = Kiln::ReadFile(savePath);
    // Some of these decrypt well but hold no usable player: PlayerId is absent, an array's
    // element, merely a value, or part of JSON that breaks off.
    const std::string damaged[] = {"",
                                   "garbled",
                                   whole.substr(0, whole.size() / 2),
                                   Encrypted("{}"),
                                   Encrypted(R"(["PlayerId"])"),
                                   Encrypted(R"({"FBId":"PlayerId"})"),
                                   Encrypted(R"({"PlayerId":"a","Money")"),
                                   std::string(3, '\0')};
    for (const auto& content : damaged) {
        SaveCoins(1);
        EXPECT_EQ(LoadedCoins(), 1); // loading renews the backup
        Kiln::WriteFileWhole(savePath, content);
        EXPECT_NE(save.saveLoad.LoadQuietly(), nullptr);
        // With a good backup at hand, the quiet load leaves the damaged file where it is. The
        // ordinary load below sets it aside.
        EXPECT_EQ(Kiln::ReadFile(savePath), content);
        EXPECT_EQ(LoadedCoins(), 1);
        EXPECT_EQ(Kiln::ReadFile(savePath + ".damaged"), content);
        EXPECT_TRUE(log.Has(LogLevel::Error, "Damaged file: " + savePath + " was set aside"));
        // Otherwise the next round could find this round's file and pass without one of its own.
        std::filesystem::remove(savePath + ".damaged");
    }
}

TEST_F(SaveLoadTest, NoFlippedBitReachesTheGameOrTheBackup) {
    save.saveLoad.SaveRawJson(std::string(lateGameSave), "test");
    const std::string record = save.saveLoad.BaseDataToJSON(*save.saveLoad.Load()).PrintSave();
    const std::string whole = Kiln::ReadFile(savePath);
    ASSERT_EQ(Kiln::ReadFile(backupPath), whole);
    Play(6 * 60); // so that the next save renews the backup

    const std::size_t end = whole.size() - 64; // where the checksum begins
    // Steps of 61 keep the run short in the long part before the checksum, and single steps
    // follow.
    for (std::size_t i = 0; i < whole.size(); i += i < end ? 61 : 1) {
        std::string flipped = whole;
        // The remainder is taken before the shift, so the flipped bit varies from 0 to 6: at i =
        // 61 it is bit 5.
        flipped[i] = static_cast<char>(flipped[i] ^ (1 << i % 7));
        Kiln::WriteFileWhole(savePath, flipped);
        // Compared inside EXPECT_TRUE so that a failure prints the index and not two long texts.
        EXPECT_TRUE(save.saveLoad.BaseDataToJSON(*save.saveLoad.Load()).PrintSave() == record) << i;
        Kiln::WriteFileWhole(savePath, flipped); // damaged while the game runs
        // This save is due to renew the backup from the file on disk, so it has to notice the
        // damage first and keep the old backup.
        SaveCoins(1);
        EXPECT_TRUE(Kiln::ReadFile(backupPath) == whole) << i;
    }
}

TEST_F(SaveLoadTest, SavesOfOlderVersionsHaveNoChecksum) {
    Kiln::WriteFileWhole(savePath, Encrypted(R"({"PlayerId":"a","Money":"7"})"));
    EXPECT_EQ(LoadedCoins(), 7);
    SaveCoins(8);
    EXPECT_EQ(LoadedCoins(), 8);
    EXPECT_TRUE(std::filesystem::exists(backupPath));
}

TEST_F(SaveLoadTest, ADamagedSaveCostsOnlyMinutesOfALongGame) {
    for (int minute = 0; minute <= 60; ++minute) {
        time.Play(engine, 60, 1);
        SaveCoins(minute);
    }
    Kiln::WriteFileWhole(savePath, Kiln::ReadFile(savePath).substr(0, 100));
    // The save from minute 60 is lost. The backup may be up to 7 minutes older, so at least 53
    // coins remain.
    EXPECT_GE(LoadedCoins(), 60 - 7);
}

TEST_F(SaveLoadTest, ADamagedSaveAndBackupAreBothSetAside) {
    Kiln::WriteFileWhole(savePath, "garbled save");
    Kiln::WriteFileWhole(backupPath, "garbled copy");
    const auto player = save.saveLoad.LoadQuietly();
    // With neither file usable a new player is created and stored at once, while both damaged
    // files are kept.
    EXPECT_EQ(Stored().Find("PlayerId")->Text(), player->playerId);
    EXPECT_EQ(Kiln::ReadFile(savePath + ".damaged"), "garbled save");
    EXPECT_EQ(Kiln::ReadFile(backupPath + ".damaged"), "garbled copy");
}

TEST_F(SaveLoadTest, BrokenTablesLeaveTheSaveUnchanged) {
    SaveCoins(1);
    const std::string before = Kiln::ReadFile(savePath);
    for (const std::string table : {"crops", "upgrades", "seedUpgrades2"}) {
        const SaveTables broken;
        broken.Ship(table, "Id\n\nnothing\n");
        // Path is asked again in each round, because savePath was fixed when the test was set up,
        // before these tables existed.
        Kiln::WriteFileWhole(Path(SaveLoad::SAVE_FILE), before);
        SaveServices services(broken.settings);
        // A failure of the tables must not be taken for a damaged save, which would be set aside
        // and replaced.
        EXPECT_THROW(services.saveLoad.Load(), Kiln::Error) << table;
        EXPECT_EQ(Kiln::ReadFile(Path(SaveLoad::SAVE_FILE)), before) << table;
    }
}

TEST_F(SaveLoadTest, AFullDiskIsReportedAndTheGameContinuesInMemory) {
    SaveCoins(1);
    int notices = 0;
    const auto subscription = save.saveLoad.DiskFull().Subscribe([&](bool) { ++notices; });
    // A directory of that name makes the write fail as a full disk would.
    std::filesystem::create_directory(savePath + ".tmp"); // where the new file would be written
    SaveCoins(2);
    EXPECT_FALSE(save.saveLoad.SaveRawJson(std::string(lateGameSave), "cloud_load"));
    EXPECT_EQ(notices, 2);
    // These are the coins kept in memory: the disk still has 1, and the refused cloud save has not
    // taken their place.
    EXPECT_EQ(LoadedCoins(), 2);
    std::filesystem::remove(savePath + ".tmp");
    EXPECT_TRUE(save.saveLoad.SaveRawJson(R"({"PlayerId":"a","Money":"7"})", "cloud_load"));
    EXPECT_EQ(LoadedCoins(), 7);
}

TEST_F(SaveLoadTest, ATemporarilyUnreadableSaveDoesNotCountAsDamaged) {
    SaveCoins(7);
    const std::string elsewhere = Path("/elsewhere");
    std::filesystem::rename(savePath, elsewhere);
    std::filesystem::create_directory(savePath); // no file can be read there
    // The services that made the save still know it, so they can do without the file. The new ones
    // below can't.
    EXPECT_EQ(LoadedCoins(), 7);

    SaveServices next(tables.settings);
    const KeysAsTexts texts;
    int questions = 0;
    // The first answer asks for another try while the file is still unreadable. The second puts
    // the file back before agreeing, so that try succeeds.
    InitialBaseDataFactory::Ask = [&](const auto&) {
        if (++questions < 2) return true;
        std::filesystem::remove(savePath);
        std::filesystem::rename(elsewhere, savePath);
        return true;
    };
    const auto player = InitialBaseDataFactory(next.saveLoad, texts).Create();
    EXPECT_EQ(questions, 2);
    EXPECT_EQ(std::dynamic_pointer_cast<PlayerData>(player)->Money.Value(), 7);
    // Refusing to try again has to end in an exception, not in a new player. It also replaces the
    // static function above, which refers to variables of this test.
    InitialBaseDataFactory::Ask = [](const auto&) { return false; };
    std::filesystem::remove(savePath);
    std::filesystem::create_directory(savePath);
    SaveServices another(tables.settings);
    EXPECT_THROW(InitialBaseDataFactory(another.saveLoad, texts).Create(), Kiln::IOError);
}

TEST_F(SaveLoadTest, OnlyTheCloudsSaveIsWrittenWhileOthersAreHeldBack) {
    SaveCoins(1);
    save.saveLoad.SetSuppressPlayerWrites(true);
    SaveCoins(2);
    // The ordinary save of 2 coins was held back, so the file still has 1.
    EXPECT_EQ(Stored().Find("Money")->Text(), "1");
    EXPECT_TRUE(save.saveLoad.SaveRawJson(std::string(lateGameSave), "cloud_load"));
    auto expected = Json::ParseSave(lateGameSave);
    expected.Set("LastSavedBy", "cloud_load");
    auto stored = Stored();
    // Both are added on writing and are not in the sample, so they would spoil the comparison.
    stored.Remove("Checksum");
    stored.Remove("HasChecksum");
    EXPECT_EQ(stored.PrintSave(), expected.PrintSave());
}

TEST_F(SaveLoadTest, ASaveInsideAnotherBecomesPartOfIt) {
    auto& saveLoad = save.saveLoad;
    const auto player = std::dynamic_pointer_cast<PlayerData>(save.loader.Create());
    std::vector<std::string> saved;
    const auto saving = saveLoad.Saving().Subscribe([&](bool) {
        player->Gems.Set(7); // like a service that updates its value before each save
        saveLoad.Save(*player, "of a listener");
    });
    const auto subscription = saveLoad.SavedSnapshots().Subscribe([&](const ProgressSnapshot& game) {
        const auto json = Json::ParseSave(game.Json);
        EXPECT_EQ(json.Find("LastSaved")->Integer(), game.LastSaved);
        saved.push_back(game.Reason + " " + json.Find("Money")->Text() + " " + json.Find("Gems")->Text());
    });
    EXPECT_TRUE(saveLoad.SaveAsOne(*player, "outer", [&] {
        player->Money.Set(1);
        // Nothing has been written when the inner call returns, hence false. The outer call writes
        // once after its whole change, with 3 coins and the 7 gems that the listener sets just
        // before.
        EXPECT_FALSE(saveLoad.SaveAsOne(*player, "inner", [&] { player->Money.Set(2); }));
        saveLoad.Save(*player, "inner");
        player->Money.Set(3);
    }));
    saveLoad.Save(*player, "at the same time");
    // The clock has not moved between the two saves, yet the second one is still reported
    // separately.
    EXPECT_EQ(saved, (std::vector<std::string>{"outer 3 7", "at the same time 3 7"}));
    EXPECT_EQ(Stored().Find("Money")->Text(), "3");
}

TEST_F(SaveLoadTest, RecognisesNewerVersionsInAnyFormat) {
    // Version 46 is the newest supported, so 46.5 already counts as newer. Text that is no number
    // is read as no version and counts as 0.
    const std::pair<const char*, bool> versions[] = {
        {"47", true},  {"47.0", true},  {"46.5", true},    {"1e30", true},     {"\"47\"", true},
        {"46", false}, {"46.0", false}, {"\"46\"", false}, {"\"new\"", false}, {"null", false}};
    for (const auto& [version, isNewer] : versions) {
        const std::string json = std::string(R"({"SaveFileVersion":)") + version + "}";
        const auto found = SaveFileVersionCheck::TryReadTopLevelSaveFileVersion(json);
        EXPECT_EQ(SaveFileVersionCheck::IsNewerThanSupported(found.value_or(0)), isNewer) << version;
        const auto record = save.saveLoad.JSONToBaseData(Json::ParseSave(json));
        // The loader has to read the same number as the check, or the two could disagree about a
        // save.
        EXPECT_EQ(record->SaveFileVersion, found.value_or(0)) << version;
    }
}

namespace {

// Runs the function in a process that is killed at the nth start or end of a system call. Returns whether it
// got that far.
bool RunKilledAtCall(int count, const std::function<void()>& function) {
    const pid_t child = fork();
    if (child == 0) {
        if (ptrace(PTRACE_TRACEME, 0, nullptr, nullptr) != 0) _exit(1);
        // Stops the child before the function begins, so that the parent takes control from its
        // first system call. With a count of 0 it is killed right here.
        raise(SIGSTOP);
        function();
        // Leaves without the clean-up of the test program, which belongs to the parent.
        _exit(0);
    }
    int status = 0;
    waitpid(child, &status, 0);
    for (int i = 0; i < count && WIFSTOPPED(status); ++i) {
        // Lets the child run to the next start or end of a system call, so one call takes two
        // rounds.
        ptrace(PTRACE_SYSCALL, child, nullptr, nullptr);
        waitpid(child, &status, 0);
    }
    // The function finished before the count was reached, and waitpid has already collected the
    // child.
    if (!WIFSTOPPED(status)) return false;
    kill(child, SIGKILL);
    // Waits until the child is really gone, so that it can't touch the files while the parent
    // checks them.
    waitpid(child, &status, 0);
    return true;
}

} // namespace

TEST_F(SaveLoadTest, WheneverTheGameIsKilledTheLastSaveOrTheOneBeforeIsThere) {
    int calls = 0;
    int coins = 1;
    SaveCoins(coins);
    // The game loads its save, which also renews the backup, and saves again.
    while (RunKilledAtCall(calls, [&] {
        // The child works on a copy of the memory but on the same files, so the parent sees just
        // what reached the disk.
        LoadedCoins();
        SaveCoins(coins + 1);
    })) {
        const int loaded = LoadedCoins();
        EXPECT_TRUE(loaded == coins || loaded == coins + 1) << "killed at call " << calls;
        // An interrupted save must leave a whole file, old or new, and not one that needs the
        // backup.
        EXPECT_FALSE(std::filesystem::exists(savePath + ".damaged"));
        // Writes a complete save again, so that the next round starts from a known number of coins
        // and is killed one stop later.
        SaveCoins(++coins);
        ++calls;
    }
    // The loop ends when a child gets through unharmed, so its save with one more coin is the one
    // on disk.
    EXPECT_EQ(LoadedCoins(), coins + 1);
    EXPECT_GT(calls, 20); // with fewer calls, no save was interrupted
}

} // namespace Quorvel::Tillwick
