#include "Kiln/base/Log.h"
#include "Kiln/json/JsonTable.h"
#include "Tillwick.Core/player/AndroidDeviceID.h"
#include "Tillwick.Core/player/ICloudAuthService.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/cloud/sync/CloudCopy.h"
#include "Tillwick.Game/cloud/sync/CloudCopyTaker.h"
#include "Tillwick.Game/cloud/sync/conflict/ICloudSyncConflictResolver.h"
#include "Tillwick.Game/cloud/sync/conflict/ServerForcedApplyService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/SaveLoad.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/shop/store/PurchaseNote.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace Quorvel::Tillwick {

// Runs the whole game with its server, which has a copy of the farm.
class CloudSyncTest : public testing::Test {
protected:
    static std::string CopyPath() {
        return Kiln::ApplicationFacts::Current().dataPath + "/backend/save.json";
    }
    static std::string Copy() { return Kiln::ReadFile(CopyPath()); }
    static std::int64_t AgeOfCopy(const RunningGame& game) {
        return game.time.UtcTicks() - Kiln::Json::ParseSave(Copy()).Find("LastSaved")->Integer();
    }
    // Acts as another device, whose clock is behind: it continues the stored farm, and buys gems.
    static std::string SaveElsewhere(RunningGame& game) {
        game.network.Server.Tell("conflict");
        auto save = Kiln::Json::ParseSave(Copy());
        save.Set("Gems", "6000");
        save.Set("LastSaved", save.Find("LastSaved")->Integer() - Kiln::ticksPerDay);
        Kiln::WriteFileWhole(CopyPath(), save.PrintSave());
        return Copy();
    }
    // Lets the game find another farm, and ask the player which one to keep.
    static ICloudSyncConflictResolver& ShowTwoFarms(RunningGame& game) {
        SaveElsewhere(game);
        game.Get<PlayerData>().Gems.Set(7);
        game.Wait(6 * 60);
        EXPECT_TRUE(game.Get<PlayerData>().CloudSyncConflict.Value());
        return game.Get<ICloudSyncConflictResolver>();
    }
    // A save of this farm. More gems mean a later save.
    static std::string FarmWith(int gems, const std::string& id = "old hand") {
        return R"({"PlayerId":")" + id +
               R"(","SaveFileVersion":46,"DataVersion":3,"InUtcTime":true,"Level":6,"Gems":")" +
               std::to_string(gems) + R"(","LastSaved":)" + std::to_string(640341900000000000 + gems) + "}";
    }
    static CloudCopy Shown(const RunningGame& game) {
        return CloudCopy::Read(Copy(), false, game.Get<SaveLoad>());
    }

    const Kiln::LogSink log;
};

TEST_F(CloudSyncTest, ALostFarmIsRestoredIfThisVersionCanReadIt) {
    const std::string farm = R"({"PlayerId": "old hand", "SaveFileVersion": 46, "DataVersion": 3,
                                 "InUtcTime": true, "Level": 6, "LastSaved": 640341900000000002})";
    const std::string newer = R"({"PlayerId": "old hand", "SaveFileVersion": 47, "LastSaved": 5})";
    const std::string timeless = R"({"PlayerId": "old hand", "SaveFileVersion": 46, "Level": 6})";
    const std::tuple<std::string, bool, int, bool> cases[] = {{farm, false, 6, false},
                                                              {farm, true, 6, false},
                                                              {timeless, false, 6, false},
                                                              {newer, false, 1, true},
                                                              {"{broken", false, 1, false}};
    for (const auto& [copy, isDemanded, level, stays] : cases) {
        RunningGame game([&copy = copy, isDemanded = isDemanded] {
            Kiln::WriteFileWhole(CopyPath(), copy);
            const auto account = Kiln::Json::Object({{"id", "old hand"}, {"forceServer", isDemanded}});
            Kiln::WriteFileWhole(Kiln::ApplicationFacts::Current().dataPath + "/backend/account.json",
                                 account.Print());
        });
        EXPECT_EQ(game.Get<PlayerData>().Level.Value(), level) << copy;
        for (int minutes = 1; minutes < 4; ++minutes) {
            game.Get<PlayerData>().Gems.Set(minutes);
            game.Wait(60);
        }
        EXPECT_EQ(game.Get<PlayerData>().Gems.Value(), 3) << copy; // the copy isn't taken again
        EXPECT_FALSE(game.Get<PlayerData>().CloudSyncConflict.Value()) << copy;
        EXPECT_EQ(Copy() == copy, stays) << copy;
    }
}

TEST_F(CloudSyncTest, APurchaseIsCopiedToTheCloudAtOnce) {
    RunningGame game;
    auto& player = game.Get<PlayerData>();
    const auto& item = *IAPManager::Items.Find("com.quorvel.brusk.iap1");
    const auto buy = [&](int gems) {
        game.Get<ISaveLoad>().SaveAsOne(player, "test", [&] {
            game.Get<IAPManager>().IAPCompleted.Publish({.Item = item});
            player.Gems.Set(gems);
        });
    };
    buy(120);
    EXPECT_NE(Copy().find(R"("Gems":"120")"), std::string::npos);
    // Purchases during a sync are copied as soon as that ends.
    game.network.Server.Tell("slow 3");
    buy(240);
    buy(360);
    game.Get<ISaveLoad>().Save(player, "test");
    game.Wait(8);
    EXPECT_NE(Copy().find(R"("Gems":"360")"), std::string::npos);
}

TEST_F(CloudSyncTest, TakingTheCloudsFarmKeepsThisDevicesPendingPurchases) {
    RunningGame game;
    auto& player = game.Get<PlayerData>();
    const auto contents = R"({"BundleId":"coins","Reward":{"Type":"addToCoins","Amount":"100"}})";
    const auto add = [&](const char* transaction, bool waits) {
        player.PurchaseNotes.Add(
            std::make_shared<const PurchaseNote>(PurchaseNote{.StoreProductId = "coins",
                                                              .Contents = contents,
                                                              .TransactionId = transaction,
                                                              .WaitsForFarm = waits}));
    };
    add("delivered", false);
    const auto& saves = game.Get<SaveLoad>();
    const auto save = saves.BaseDataToJSON(player);
    const CloudCopy copy{save.PrintSave(), std::dynamic_pointer_cast<PlayerData>(saves.JSONToBaseData(save))};
    player.DeliveredTransactionIds = {"delivered"};
    player.NoAds.HasNonNoAdsPurchase = true;
    add("late", true);
    add("late", false);
    ASSERT_TRUE(game.Get<CloudCopyTaker>().Take(copy));
    game.Wait(5);
    const auto& taken = game.Get<PlayerData>();
    EXPECT_TRUE(taken.NoAds.HasNonNoAdsPurchase);
    ASSERT_EQ(taken.PurchaseNotes.Size(), 2u);
    EXPECT_TRUE(taken.PurchaseNotes[0]->IsReported);
    EXPECT_FALSE(taken.PurchaseNotes[1]->IsReported);
    EXPECT_FALSE(taken.PurchaseNotes[1]->WaitsForFarm);
    EXPECT_EQ(taken.Money.Value(), 0) << "the late payment will bring these coins";
}

TEST_F(CloudSyncTest, NoChoiceAppliesToAFarmThatThePlayerHasNotSeen) {
    RunningGame game;
    auto& resolver = game.Get<ICloudSyncConflictResolver>();
    const auto choose = [&](auto choice) {
        (void)(resolver.*choice)();
        game.Wait(5);
    };
    for (const auto choice :
         {&ICloudSyncConflictResolver::ChooseLocal, &ICloudSyncConflictResolver::ChooseCloud}) {
        resolver.PresentCloud(Shown(game));
        const auto newer = SaveElsewhere(game);
        choose(choice);
        EXPECT_EQ(Copy(), newer);
        EXPECT_EQ(resolver.Cloud().LastSavedTicks, Shown(game).LastSaved());
    }
    choose(&ICloudSyncConflictResolver::ChooseCloud);
    EXPECT_EQ(game.Get<PlayerData>().Gems.Value(), 6000);
}

// The server takes two seconds for each response. Meanwhile another device saves.
TEST_F(CloudSyncTest, AFarmSavedDuringTheChoiceIsNotReplaced) {
    using Resolver = ICloudSyncConflictResolver;
    const struct {
        Kiln::Task<> (Resolver::*choice)();
        double seconds;
        bool isAway;
        bool isOffline;
    } cases[] = {{&Resolver::ChooseLocal, 1, true, false},
                 {&Resolver::ChooseLocal, 1, false, true},
                 {&Resolver::ChooseCloud, 3, false, false}}; // the server hasn't heard of the choice yet
    for (const auto& [choice, seconds, isAway, isOffline] : cases) {
        RunningGame game;
        auto& resolver = ShowTwoFarms(game);
        game.network.Server.Tell("slow 2");
        (void)(resolver.*choice)();
        game.Wait(seconds);
        const auto newer = SaveElsewhere(game);
        game.network.IsOff = isOffline;
        game.phone.engine.SetPaused(isAway);
        game.time.Advance(isAway ? 600 : 0);
        game.phone.engine.SetPaused(false);
        game.Wait(40);
        game.network.IsOff = false;
        game.Wait(6 * 60);
        EXPECT_TRUE(Copy() == newer);
        EXPECT_TRUE(game.Get<PlayerData>().CloudSyncConflict.Value());
    }
}

// The server believes that this device knows its copy, and accepts any save from it. But this device may have
// been restored to an older state, or another one may have saved while this one was taking the copy.
TEST_F(CloudSyncTest, OnlyACopyThatThisDeviceMayHaveSentIsReplacedAfterAStart) {
    const struct {
        std::string list;
        bool isAsked;
        std::string farm = "old hand";
    } cases[] = {{R"("others":[640341900000000010,640341900000000020])", true},
                 {R"("taken":640341900000000035)", true},
                 {R"("others":[640341900000000030],"promised":true)", true}, // promised to take the copy
                 {R"("others":[640341900000000030,640341900000000035])", false},
                 {R"("others":[640341900000000035])", false}, // earlier copies are forgotten
                 {"", false},
                 // The device lost its saves, and began a new farm without a connection.
                 {R"("others":[640341900000000030])", true, "new"}};
    for (const auto& [list, isAsked, farm] : cases) {
        RunningGame game([&list = list, &farm = farm] {
            const auto folder = Kiln::ApplicationFacts::Current().dataPath + "/backend/";
            const auto account = Kiln::Json::Object(
                {{"id", "old hand"}, {"upToDate", Kiln::ToJson(std::vector{AndroidDeviceID::GetID()})}});
            Kiln::WriteFileWhole(folder + "account.json", account.Print());
            for (const auto* id : {"qv_kpid", "qv_kid"}) // the server knows the player by these ids
                Kiln::WriteFileWhole(folder + "quorvelsdk/" + id + ".json", "old hand");
            if (!list.empty())
                Kiln::WriteFileWhole(folder + "known-copies.json", R"({"farm":"old hand",)" + list + "}");
            Kiln::WriteFileWhole(CopyPath(), FarmWith(30));
            PlaceSave(FarmWith(40, farm));
        });
        game.Wait(6 * 60);
        EXPECT_EQ(Copy() == FarmWith(30), isAsked) << list;
        EXPECT_EQ(game.Get<PlayerData>().CloudSyncConflict.Value(), isAsked) << list;
    }
}

// The server receives some saves without responding, and then refuses all for an hour.
TEST_F(CloudSyncTest, ALongOutageCausesNoSyncConflict) {
    RunningGame game;
    auto& player = game.Get<PlayerData>();
    for (const auto& [trouble, minutes] : {std::pair("silent", 10), {"status 500", 60}, {"well", 6}}) {
        game.network.Server.Tell(trouble);
        for (int i = 0; i < minutes; ++i) {
            player.Gems.Set(player.Gems.Value() + 1);
            game.Wait(60);
        }
    }
    EXPECT_FALSE(player.CloudSyncConflict.Value());
    EXPECT_LE(AgeOfCopy(game), 5 * Kiln::ticksPerMinute);

    // An unstable connection causes one sync, not one at each reconnection.
    int syncs = 0;
    const auto counting = game.Get<ISyncManager>().CurrentState().Subscribe(
        [&syncs](SyncState state) { syncs += state == SyncState::Syncing; });
    for (const bool isOff : {true, false, true, false, true, false}) {
        game.network.IsOff = isOff;
        game.Wait(3);
    }
    EXPECT_EQ(syncs, 1);
}

// The new session may belong to another account. The server would let this device replace that account's
// farm.
TEST_F(CloudSyncTest, ANewSessionLooksForAnotherFarmFirst) {
    RunningGame game;
    Kiln::WriteFileWhole(CopyPath(), FarmWith(30));
    game.time.Advance(2 * 60 * 60); // ends the old session
    game.Wait(6 * 60);
    EXPECT_TRUE(game.Get<PlayerData>().CloudSyncConflict.Value());
    EXPECT_EQ(Copy(), FarmWith(30));
}

// The server reports another farm, but sends it late or never.
TEST_F(CloudSyncTest, AMissingFarmIsLookedForAgainBeforeItIsReplaced) {
    RunningGame game;
    const auto other = SaveElsewhere(game);
    Kiln::WriteFileWhole(CopyPath(), "");
    auto& player = game.Get<PlayerData>();
    player.Gems.Set(7);
    game.Wait(6 * 60);
    EXPECT_EQ(Copy(), "");
    for (const auto& copy : {other, std::string()}) {
        EXPECT_TRUE(player.CloudSyncConflict.Value());
        Kiln::WriteFileWhole(CopyPath(), copy);
        (void)game.Get<ICloudSyncConflictResolver>().ChooseLocal();
        game.Wait(5);
        EXPECT_EQ(Copy() == other, copy == other);
    }
    EXPECT_FALSE(player.CloudSyncConflict.Value());
    EXPECT_NE(Copy().find(R"("Gems":"7")"), std::string::npos);

    SaveElsewhere(game);
    Kiln::WriteFileWhole(CopyPath(), "");
    player.Gems.Set(8);
    game.Wait(6 * 60);
    EXPECT_FALSE(player.CloudSyncConflict.Value()) << "the player is asked only once";
}

// If the device only claimed to have taken the farm, its old one would replace it after a kill.
TEST_F(CloudSyncTest, NoFarmIsReportedAsTakenWhileTheDiskIsFull) {
    RunningGame game;
    const auto folder = SaveLoad::GetPersistentDataPath();
    for (const std::string file : {SaveLoad::SAVE_FILE, "/backend/known-copies.json"})
        std::filesystem::create_directory(folder + file + ".tmp"); // where the new file would be written
    const auto copy = CloudCopy::Read(Copy(), true, game.Get<SaveLoad>());
    auto& resolver = game.Get<ICloudSyncConflictResolver>();
    resolver.PresentCloud(copy);
    (void)resolver.ChooseCloud();
    (void)game.Get<ServerForcedApplyService>().ApplyAsync(copy, SyncReason::PeriodicSync);
    game.Wait(5);
    game.Get<ISyncManager>().Request(SyncRequest::For(SyncReason::ManualDebug));
    game.Wait(5);
    const auto account = Kiln::ReadFile(folder + "/backend/account.json");
    for (const auto* reason : {"ConflictResolved", "ManualDebug"})
        EXPECT_EQ(account.find(reason), std::string::npos) << reason;
}

// If the server had the chosen farm, but the disk still the old one, a kill would bring the old one back.
TEST_F(CloudSyncTest, AFullDiskPostponesTheChoice) {
    using Resolver = ICloudSyncConflictResolver;
    const struct {
        Kiln::Task<> (Resolver::*choice)();
        bool isFullAtOnce; // or three seconds later, before the server's farm has arrived
    } cases[] = {
        {&Resolver::ChooseLocal, true}, {&Resolver::ChooseCloud, true}, {&Resolver::ChooseCloud, false}};
    RunningGame game;
    auto& resolver = ShowTwoFarms(game);
    const auto& player = game.Get<PlayerData>();
    const auto other = Copy();
    const auto newFile = SaveLoad::GetPersistentDataPath() + SaveLoad::SAVE_FILE + ".tmp";
    game.network.Server.Tell("slow 2");
    for (const auto& [choice, isFullAtOnce] : cases) {
        if (isFullAtOnce) std::filesystem::create_directory(newFile);
        (void)(resolver.*choice)();
        game.Wait(3);
        std::filesystem::create_directory(newFile);
        game.Wait(10);
        EXPECT_FALSE(player.CloudSyncConflict.Value());
        EXPECT_TRUE(Copy() == other);
        std::filesystem::remove(newFile);
        game.Wait(6 * 60);
        EXPECT_TRUE(player.CloudSyncConflict.Value()); // the player is asked again
    }
}

// The game takes the newer copy without asking only if this device may have sent it. Another device's copy
// would lack purchases made here.
TEST_F(CloudSyncTest, TheServersCopyReplacesADamagedSave) {
    const std::string sent = R"({"farm":"old hand","others":[640341900000000020,640341900000000030]})";
    const struct {
        std::string list;
        bool isOnline;
        bool isRestored;
        int stored = 30;
        std::string farm = "old hand";
    } cases[] = {
        {sent, true, true},
        {sent, false, false}, // offline: the player continues without the copy
        {R"({"farm":"old hand","taken":640341900000000010})", true, false},
        {R"({"farm":"old hand","others":[640341900000000020],"wholeUntil":640341900000000020})", true, true},
        {R"({"farm":"old hand","taken":640341900000000010,"wholeUntil":640341900000000020})", true, false},
        {R"({"farm":"old hand","others":[640341900000000020],"lost":[]})", true, false}, // another device's
        {"", true, true},
        {"", true, false, 10}, // older than the device's backup
        {"", true, false, 30, "somebody else"}};
    for (const auto& [list, isOnline, isRestored, stored, farm] : cases) {
        RunningGame game([&, &list = list, isOnline = isOnline, stored = stored, &farm = farm] {
            game.network.IsOff = !isOnline;
            PlaceSave(FarmWith(20));
            const auto path = SaveLoad::GetPersistentDataPath();
            std::filesystem::rename(path + SaveLoad::SAVE_FILE, path + SaveLoad::BAK_FILE);
            Kiln::WriteFileWhole(path + SaveLoad::SAVE_FILE, "damaged");
            Kiln::WriteFileWhole(CopyPath(), FarmWith(stored, farm));
            if (!list.empty()) Kiln::WriteFileWhole(path + "/backend/known-copies.json", list);
        });
        EXPECT_EQ(game.Get<PlayerData>().Gems.Value(), isRestored ? 30 : 20) << list;
        EXPECT_EQ(Kiln::ReadFile(SaveLoad::GetPersistentDataPath() + SaveLoad::SAVE_FILE + ".damaged"),
                  "damaged");
        game.network.IsOff = false;
        game.Wait(6 * 60);
        EXPECT_EQ(game.Get<PlayerData>().CloudSyncConflict.Value(), !isRestored) << list;
    }
}

TEST_F(CloudSyncTest, ALostIdFileDoesNotLoseTheAccount) {
    const RunningGame game([] {
        SkipTutorial();
        const auto folder = SaveLoad::GetPersistentDataPath() + "/backend/quorvelsdk/";
        Kiln::WriteFileWhole(folder + "qv_kpid.json", "");
        Kiln::WriteFileWhole(folder + "qv_kid.json", "public");
    });
    EXPECT_EQ(game.Get<ICloudAuthService>().PlayerId(), "old hand");
}

TEST_F(CloudSyncTest, AFarmGetsTheAccountsIdOnlyAfterItsUpload) {
    RunningGame game;
    auto& player = game.Get<PlayerData>();
    const auto account = game.Get<ICloudAuthService>().PlayerId();
    player.playerId = "stranger";
    player.Gems.Set(7);
    auto other = Kiln::Json::ParseSave(Copy());
    other.Set("NoAds", Kiln::Json::Object({{"Grant", Kiln::Json::Object({{"EndUtc", NoAdsGrant::Never}})}}));
    Kiln::WriteFileWhole(CopyPath(), other.PrintSave());
    auto& resolver = game.Get<ICloudSyncConflictResolver>();
    resolver.PresentCloud(Shown(game));
    game.network.Server.Tell("status 500");
    (void)resolver.ChooseLocal();
    // The server may have received the merged farm in spite of the error, so it must be saved here, too.
    const auto saved = game.Get<ISaveLoad>().SavedSnapshots().Value().Json;
    EXPECT_NE(saved.find(std::to_string(NoAdsGrant::Never)), std::string::npos);
    game.Wait(40);
    EXPECT_EQ(player.playerId, "stranger"); // otherwise the other farm would be ignored from now on
    game.network.Server.Tell("well");
    game.Wait(40);
    (void)resolver.ChooseLocal();
    game.Wait(1);
    EXPECT_EQ(player.playerId, account);
    EXPECT_NE(Copy().find(R"("Gems":"7")"), std::string::npos);
}

TEST_F(CloudSyncTest, AServerForcedFarmIsAppliedOnlyAfterTheServerIsInformed) {
    const std::tuple<std::string, std::int32_t, ApplyResult> cases[] = {
        {"status 500", 46, ApplyResult::Failed},
        {"well", 47, ApplyResult::Refused},
        {"conflict", 46, ApplyResult::Failed}, // another device has just saved
        {"well", 46, ApplyResult::Applied},
    };
    RunningGame game;
    for (const auto& [trouble, version, outcome] : cases) {
        game.Get<PlayerData>().Gems.Set(70);
        const auto& saves = game.Get<SaveLoad>();
        auto save = saves.BaseDataToJSON(game.Get<PlayerData>());
        save.Set("SaveFileVersion", version);
        save.Set("Gems", "30");
        const CloudCopy copy{save.PrintSave(),
                             std::dynamic_pointer_cast<PlayerData>(saves.JSONToBaseData(save)), true};
        Kiln::WriteFileWhole(CopyPath(), copy.CloudJson);
        game.network.Server.Tell(trouble);
        const auto result = game.Get<ServerForcedApplyService>().ApplyAsync(copy, SyncReason::PeriodicSync);
        game.Wait(5);
        EXPECT_EQ(result.Get(), outcome);
        EXPECT_EQ(game.Get<PlayerData>().Gems.Value().ToInt(), outcome == ApplyResult::Applied ? 30 : 70);
        EXPECT_FALSE(game.Get<ISaveLoad>().SuppressPlayerWrites());
        game.Wait(40); // until the backend counts as reachable again
    }
    EXPECT_TRUE(
        log.Has(Kiln::LogLevel::Warning, "[Sync] AutoApply failed at Upload(overwrite) outcome Failure"));
    EXPECT_NE(Copy().find(R"("Gems":"30")"), std::string::npos);
}

// The server learns that the device takes its farm, but the farm doesn't arrive. It has the same time as the
// device's last save.
TEST_F(CloudSyncTest, AServerForcedFarmStaysOnTheServerUntilTheDeviceHasIt) {
    RunningGame game;
    auto changed = Kiln::Json::ParseSave(Copy());
    changed.Set("Gems", "30");
    Kiln::WriteFileWhole(CopyPath(), changed.PrintSave());
    game.network.Server.Tell("forced");
    game.network.Server.Tell("slow 2");
    game.Get<ISyncManager>().Request(SyncRequest::For(SyncReason::ManualDebug));
    game.Wait(5);
    game.network.Server.Tell("status 500");
    game.Wait(40);
    game.network.Server.Tell("well");
    game.Wait(6 * 60);
    EXPECT_TRUE(game.Get<PlayerData>().CloudSyncConflict.Value());
    EXPECT_NE(Copy().find(R"("Gems":"30")"), std::string::npos);
}

TEST_F(CloudSyncTest, TheCloudCopyIsNeverOlderThanFiveMinutes) {
    RunningGame game;
    for (int minutes = 0; minutes < 150; ++minutes) { // the session is renewed twice meanwhile
        game.Get<PlayerData>().Gems.Set(minutes);
        game.Wait(60);
        EXPECT_LE(AgeOfCopy(game), 5 * Kiln::ticksPerMinute);
    }
    // The copy also gets a change right after a sync, even if no other follows.
    for (const int gems : {500, 501}) {
        game.Get<PlayerData>().Gems.Set(gems);
        game.Wait(10);
    }
    game.Wait(5 * 60);
    EXPECT_NE(Copy().find(R"("Gems":"501")"), std::string::npos);
    // A farm that doesn't change isn't sent again.
    std::filesystem::remove(CopyPath());
    game.Wait(6 * 60);
    EXPECT_FALSE(std::filesystem::exists(CopyPath()));
}

} // namespace Quorvel::Tillwick
