#include "Tillwick.Game/cloud/sync/CloudSyncConflictResolver.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/SaveLoad.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace Quorvel::Tillwick {

// A backend that does as the test says, and notes what was asked of it.
struct ScriptedCloud : ICloudProgressService,
                       IConnectionCheckService,
                       ICloudAnalytics,
                       ICloudAuthService,
                       ICloudSaveVersionGuard,
                       ISyncManager {
    Kiln::Task<UploadOutcome> UploadAsync(std::string json, std::string reason, bool overwrite) override {
        EXPECT_EQ(reason, "ConflictResolved");
        EXPECT_TRUE(overwrite);
        uploaded = std::move(json);
        return Kiln::Finished(UploadOutcome{.Outcome = upload});
    }
    Kiln::Task<DownloadOutcome> DownloadProgressAsync() override { return Kiln::Finished(DownloadOutcome()); }
    Kiln::Task<bool> AcceptServerCopyAsync() override { return Kiln::Finished(accepts); }
    Kiln::ReadOnlyProperty<bool> IsConnected() const override { return isConnected; }
    void ReportConflictResolved(ConflictChoice, std::int32_t, std::int32_t cloudLevel) override {
        reportedLevel = cloudLevel;
    }
    std::string PlayerId() const override { return "backend"; }
    std::string PublicPlayerId() const override { return ""; }
    bool TryRefuse(const std::string&, std::string_view) override { return refuses; }
    Kiln::ReadOnlyProperty<SyncState> CurrentState() const override { return state; }
    void Request(const SyncRequest&) override {}
    void MarkProgressSynced() override { state.Set(SyncState::Synced); }
    void MarkProgressRestored(const std::string&) override {
        if (failsToRestore) throw Kiln::Error("no");
    }

    std::string uploaded;
    UploadOutcome::Kind upload = UploadOutcome::Kind::Ok;
    bool accepts = true;
    bool refuses = false;
    bool failsToRestore = false;
    int reportedLevel = 0;
    Kiln::Property<bool> isConnected{true};
    Kiln::Property<SyncState> state{SyncState::Conflict};
};

class CloudSyncConflictResolverTest : public testing::Test {
protected:
    CloudSyncConflictResolverTest() {
        player.Money.Set(1);
        saveLoad.Save(player, "test");
        auto cloudSave = saveLoad.BaseDataToJSON(player);
        cloudSave.SetField("Money", "500");
        resolver.PresentCloud({.Level = 9}, cloudSave.Print());
        player.CloudSyncConflict.Set(true);
        ui.MenuOpen.Set(Menu::SyncPopup);
    }
    std::string Saved() const {
        return Kiln::ReadFile(SaveLoad::GetPersistentDataPath() + SaveLoad::SAVE_FILE);
    }

    const Kiln::LogSink log;
    RunningGame game;
    ScriptedCloud cloud;
    PlayerData& player = game.Get<PlayerData>();
    ISaveLoad& saveLoad = game.Get<ISaveLoad>();
    UIState ui; // of its own, whose menus nobody shows
    CloudSyncConflictResolver resolver{
        game.Get<GameService>(), saveLoad, ui, cloud, cloud, cloud, cloud, cloud, cloud};
};

TEST_F(CloudSyncConflictResolverTest, TheCloudsProgressTakesThePlaceOfThePlayers) {
    EXPECT_TRUE(resolver.ChooseCloud().IsDone());
    EXPECT_FALSE(player.CloudSyncConflict.Value());
    EXPECT_EQ(cloud.reportedLevel, 9);
    player.Money.Set(2);
    saveLoad.Save(player, "too late");
    game.Wait(5); // behind the clouds the farm is loaded anew
    const auto& loaded = game.Get<PlayerData>();
    EXPECT_EQ(loaded.Money.Value(), BigDouble(500));
    EXPECT_EQ(loaded.playerId, "backend");
    EXPECT_FALSE(saveLoad.SuppressPlayerWrites());
}

TEST_F(CloudSyncConflictResolverTest, TheDevicesProgressBecomesTheServers) {
    EXPECT_TRUE(resolver.ChooseLocal().IsDone());
    const auto uploaded = Kiln::JsonObject::Parse(cloud.uploaded);
    EXPECT_EQ(uploaded.Find("PlayerId")->Text(), "backend");
    EXPECT_EQ(uploaded.Find("Money")->Text(), "1");
    EXPECT_FALSE(player.CloudSyncConflict.Value());
    EXPECT_EQ(cloud.state.Value(), SyncState::Synced);
    EXPECT_EQ(ui.MenuOpen.Value(), Menu::None);
}

TEST_F(CloudSyncConflictResolverTest, WhateverFailsLeavesTheConflictOpenAndSavingOn) {
    const std::string temporary = SaveLoad::GetPersistentDataPath() + SaveLoad::SAVE_FILE + ".tmp";
    const std::string before = Saved();
    const std::pair<std::function<void()>, Menu::Handle> faults[] = {
        {[&] { cloud.isConnected.Set(false); }, Menu::NoInternetPopup},
        {[&] { cloud.upload = UploadOutcome::Kind::Conflict; }, Menu::NoInternetPopup},
        {[&] { cloud.accepts = false; }, Menu::NoInternetPopup},
        {[&] { std::filesystem::create_directory(temporary); }, Menu::SyncPopup}, // nothing can be written
    };
    for (const auto& [breakIt, menu] : faults) {
        ui.MenuOpen.Set(Menu::SyncPopup);
        breakIt();
        EXPECT_TRUE(resolver.ChooseCloud().IsDone());
        EXPECT_TRUE(player.CloudSyncConflict.Value());
        EXPECT_FALSE(saveLoad.SuppressPlayerWrites());
        EXPECT_EQ(ui.MenuOpen.Value(), menu);
        EXPECT_EQ(Saved(), before);
        cloud.isConnected.Set(true);
        cloud.upload = UploadOutcome::Kind::Ok;
        cloud.accepts = true;
    }
    std::filesystem::remove(temporary);
    cloud.failsToRestore = true;
    EXPECT_TRUE(resolver.ChooseCloud().HasFailed());
    EXPECT_TRUE(player.CloudSyncConflict.Value());
    EXPECT_FALSE(saveLoad.SuppressPlayerWrites());
}

TEST_F(CloudSyncConflictResolverTest, ASaveOfANewerGameIsLeftForLater) {
    cloud.refuses = true;
    EXPECT_TRUE(resolver.ChooseCloud().IsDone());
    EXPECT_EQ(cloud.uploaded, "");
    EXPECT_FALSE(player.CloudSyncConflict.Value());
    EXPECT_EQ(resolver.Cloud().Level, 0);
}

} // namespace Quorvel::Tillwick
