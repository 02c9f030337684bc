#include "Quorvel.Kestrun/core/KestrunCache.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/PreferencesStore.h"
#include "Kiln/base/TemporaryFolder.h"

#include <gtest/gtest.h>

namespace Quorvel::Kestrun {

class KestrunCacheTest : public testing::Test {
protected:
    KestrunCache Open(bool isProduction = true) {
        return KestrunCache(folder.Path(), isProduction, events, preferences, keyPath);
    }
    std::string FileOf(const std::string& key) { return folder.Path() + "/quorvelsdk/" + key + ".json"; }

    const Kiln::LogSink log;
    const Kiln::TemporaryFolder folder;
    SpecialEventsBridge events;
    Kiln::PreferencesStore preferences{folder.Path() + "/preferences.txt"};
    const std::string keyPath = folder.Path() + "/settings/token-key";
};

TEST_F(KestrunCacheTest, KeepsTheAccount) {
    auto cache = Open();
    EXPECT_EQ(cache.PlayerId() + cache.PublicId() + cache.AuthToken(), "");
    cache.SetPlayerId("private");
    cache.SetPublicId("public");
    cache.SetAuthToken("a.secret.token");
    EXPECT_EQ(Kiln::ReadFile(FileOf("qv_kpid")), "private");
    EXPECT_EQ(Kiln::ReadFile(FileOf("qv_auth")).find("secret"), std::string::npos);
    EXPECT_EQ(Open().AuthToken(), "a.secret.token");
    EXPECT_EQ(Open(false).PlayerId(), ""); // development builds keep their own account

    cache.Reset();
    EXPECT_EQ(Open().PlayerId(), "");
    EXPECT_EQ(Kiln::ReadFile(FileOf("qv_auth")), "");
    Kiln::WriteFileWhole(FileOf("qv_auth"), "written.by.an-earlier-version");
    EXPECT_EQ(Open().AuthToken(), "written.by.an-earlier-version");
}

// Elsewhere, the player has to log in again.
TEST_F(KestrunCacheTest, OnlyThisDeviceCanReadTheToken) {
    Open().SetAuthToken("a.secret.token");
    using std::filesystem::perms;
    EXPECT_EQ(std::filesystem::status(keyPath).permissions(), perms::owner_read | perms::owner_write);
    const auto token = Kiln::ReadFile(FileOf("qv_auth"));
    for (const std::string key : {"", "half a key", "the key of another device, or so"}) {
        Kiln::WriteFileWhole(keyPath, key);
        EXPECT_EQ(Open().AuthToken(), "") << key;
        Open().SetAuthToken("next");
        EXPECT_EQ(Open().AuthToken(), "next") << key;
        Kiln::WriteFileWhole(FileOf("qv_auth"), token);
    }
    std::filesystem::remove(keyPath);
    std::filesystem::create_directories(keyPath + ".tmp"); // no file can be written there
    auto cache = Open();
    cache.SetAuthToken("next");
    EXPECT_EQ(cache.AuthToken(), "next");
    EXPECT_EQ(Open().AuthToken(), "");
}

TEST_F(KestrunCacheTest, AFullDiskLosesNoAccount) {
    auto cache = Open();
    cache.SetPlayerId("old");
    std::filesystem::create_directory(FileOf("qv_kpid") + ".tmp"); // no file can be written there
    int fullDisks = 0;
    const auto watch =
        events.Subscribe([&](SpecialEventType event) { fullDisks += event == SpecialEventType::DiskFull; });
    cache.SetPlayerId("new");
    EXPECT_EQ(fullDisks, 1);
    EXPECT_EQ(cache.PlayerId(), "new");
    EXPECT_EQ(Open().PlayerId(), "old");
}

TEST_F(KestrunCacheTest, AnAccountThatCantBeReadIsForgotten) {
    std::filesystem::create_directories(FileOf("qv_kid")); // no file can be read there
    Open().SetPublicId("new");
    EXPECT_EQ(Open().PublicId(), "new");
}

} // namespace Quorvel::Kestrun
