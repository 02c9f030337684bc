#include "Tillwick.Game/config/StringCache.h"

#include "Kiln/base/Log.h"
#include "Tillwick.Game/config/TestTables.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace Quorvel::Tillwick {

class StringCacheTest : public testing::Test {
protected:
    static std::string Folder() { return Kiln::ApplicationFacts::Current().dataPath + "/Config"; }

    const Kiln::LogSink log;
    TestTables tables;
    StringCache cache{tables.settings};
};

TEST_F(StringCacheTest, ReturnsOnlySignedTexts) {
    tables.Ship("crops", "Corn\r\n");
    tables.ShipUnsigned("prices", "Corn\t0\n");
    EXPECT_EQ(cache.Get("Config/crops"), "Corn\r\n");
    EXPECT_TRUE(cache.Exists("Config/prices"));
    EXPECT_THROW(cache.Get("Config/prices"), Kiln::FormatError);
    EXPECT_FALSE(cache.Exists("Config/none"));
    EXPECT_THROW(cache.Get("Config/none"), Kiln::KeyError);
}

TEST_F(StringCacheTest, StoredTextsComeFirstAndAreEncrypted) {
    tables.Ship("crops", "shipped");
    cache.Cache("Config/crops", "arrived later");
    EXPECT_EQ(Kiln::ReadFile(Folder() + "/Config_crops").find("arrived"), std::string::npos);

    StringCache next(tables.settings);
    EXPECT_EQ(next.Get("Config/crops"), "arrived later");
    next.Empty();
    EXPECT_EQ(next.Get("Config/crops"), "shipped");
    EXPECT_TRUE(std::filesystem::is_empty(Folder()));
}

TEST_F(StringCacheTest, DamagedFileIsSetAside) {
    tables.Ship("crops", "shipped");
    Kiln::WriteFileWhole(Folder() + "/Config_crops", "no text of ours");
    EXPECT_EQ(cache.Get("Config/crops"), "shipped");
    EXPECT_TRUE(std::filesystem::exists(Folder() + "/Config_crops.damaged"));
}

TEST_F(StringCacheTest, KeysStayInTheirFolder) {
    EXPECT_EQ(StringCache::MakeValidFileName("Config/events/T/crops"), "Config_events_T_crops");
    EXPECT_EQ(StringCache::MakeValidFileName("a.b//c/.."), "a.b_c_");
    EXPECT_EQ(StringCache::MakeValidFileName(".."), "_");
}

} // namespace Quorvel::Tillwick
