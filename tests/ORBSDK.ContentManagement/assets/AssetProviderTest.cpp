/*
 * Checks how providers share, release and find assets. Each load names a pool, and an asset lives
 * as long as one pool holds it; the tests release pools at awkward moments and compare outcomes
 * with the number of living assets. The last two tests cover lookups by name, for settings and for
 * pictures in an atlas.
 */
#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/TemporaryFolder.h"
#include "ORBSDK.ContentManagement/TestContent.h"
#include "ORBSDK.ContentManagement/assets/AtlasManager.h"

namespace Quorvel {

using enum AssetLoadOutcome;

class AssetProviderTest : public ContentTest {
protected:
    const std::string popup = "Spring/Prefabs/Popup.yaml";
    GameObjectAssetProvider& Templates() { return Get<GameObjectAssetProvider>(); }
    ResourcesRuntimeService& Pools() { return Get<ResourcesRuntimeService>(); }
};

TEST_F(AssetProviderTest, SeveralPoolsShareOneLoadAndOneAsset) {
    content.AddBundle("Spring", {"Popup"});
    Start();
    const auto first = Templates().LoadAsync(popup, "a");
    // Pool "a" asks twice, yet a single release of it below is enough.
    const auto second = Templates().LoadAsync(popup, "a");
    const auto other = Templates().LoadAsync(popup, "b");
    EXPECT_TRUE(Templates().IsAssetLoading(popup));
    EXPECT_EQ(ResultOf(first), Loaded);
    EXPECT_EQ(ResultOf(second), Loaded);
    EXPECT_EQ(ResultOf(other), Loaded);
    // The asset is already there, so this task is done without a frame.
    EXPECT_TRUE(Templates().LoadAsync(popup, "a").IsDone());
    EXPECT_EQ(content.made, 1);

    Pools().Release("a");
    // Pool "b" still holds the asset, which goes only with the release after this.
    EXPECT_TRUE(Templates().GetAsset(popup));
    Templates().ReleaseFromPool(popup, "b");
    EXPECT_FALSE(Templates().HasLoadedAsset(popup));
    EXPECT_EQ(content.Living(), 0);
}

TEST_F(AssetProviderTest, AReleasedPoolGetsNothingFromEarlierLoads) {
    content.AddBundle("Spring", {"Popup"});
    Start();
    const auto released = Templates().LoadAsync(popup, "a");
    const auto waiting = Templates().LoadAsync(popup, "b");
    const auto both = Templates().LoadAsync(popup, "c");
    const auto preload = Templates().PreloadAsync(popup, "a");
    // No frame has run since the loads began, so both pools are released while the load is under
    // way.
    Pools().Release("a");
    Pools().Release("b");
    // A new request after the release counts again, though the earlier one for the same pool
    // fails.
    const auto askedAgain = Templates().LoadAsync(popup, "a");
    EXPECT_EQ(ResultOf(released), Failed);
    EXPECT_EQ(ResultOf(waiting), Failed);
    EXPECT_EQ(ResultOf(both), Loaded);
    EXPECT_EQ(ResultOf(askedAgain), Loaded);
    Pools().Release("a");
    Pools().Release("c");
    EXPECT_EQ(content.Living(), 0);
}

TEST_F(AssetProviderTest, AFailedLoadCanBeRepeated) {
    const Kiln::LogSink log;
    content.AddBundle("Spring", {"Popup", "Icon"});
    content.broken = {popup};
    Start();
    // An address missing from the catalog gives NotExists; one that is listed but throws gives
    // Failed.
    EXPECT_EQ(ResultOf(Templates().LoadAsync("Spring/Prefabs/Unknown.yaml")), NotExists);
    EXPECT_EQ(ResultOf(Templates().LoadAsync(popup)), Failed);
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Exception, "IOError: Spring/Prefabs/Popup.yaml is broken."));
    // The failure must not be remembered: the same address loads now.
    content.broken.clear();
    // The unknown address in the middle costs only a warning, and the two around it still load.
    const auto all = Templates().LoadAllAsync({popup, "unknown", "Spring/Prefabs/Icon.yaml"});
    Frame(5);
    EXPECT_TRUE(all.IsDone() && Templates().GetAsset(popup) &&
                Templates().GetAsset("Spring/Prefabs/Icon.yaml"));
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Warning, "There is no asset unknown"));
}

TEST_F(AssetProviderTest, SettingsAreFoundByTheirNames) {
    for (const char* address : {"A/Odds.yaml", "B/Odds.yaml", "B/Prices.yaml"})
        content.Add<DistributionContentManifest, SettingsAsset>(address, "Configs");
    Start();
    auto& settings = Get<ScriptableAssetProvider>();
    const auto load = [&](const char* address, const char* pool) {
        EXPECT_EQ(ResultOf(settings.LoadAsync(address, pool)), Loaded);
    };
    // A type the loaded asset doesn't have, so asking for it by the right name must find nothing.
    struct OtherSettings : SettingsAsset {};

    // If two loaded assets share a name, the name refers to the one loaded last, even after the other one is
    // released.
    load("A/Odds.yaml", "a");
    load("B/Odds.yaml", "b");
    EXPECT_EQ(settings.GetAssetPath("Odds"), "B/Odds.yaml");
    Pools().Release("a");
    EXPECT_TRUE(settings.GetConfigByName<DistributionContentManifest>("Odds"));
    EXPECT_FALSE(settings.GetConfigByName<OtherSettings>("Odds"));
    Pools().Release("b");
    EXPECT_FALSE(settings.KnowsAssetByName("Odds"));

    // Names collected without loading keep their address, whatever is loaded.
    settings.FindAddressesByLabelWithoutLoading("Configs", false);
    EXPECT_TRUE(settings.IsReady() && settings.KnowsAssetByName("Prices"));
    // The name is known by now, but nothing under it is loaded.
    EXPECT_FALSE(settings.GetConfigByName<SettingsAsset>("Odds"));
    load("B/Odds.yaml", "b");
    // Both addresses end in Odds, and the collected A/Odds.yaml stays, though B/Odds.yaml is the
    // one loaded.
    EXPECT_EQ(settings.GetAssetPath("Odds"), "A/Odds.yaml");
    settings.DropNameToAddressRegistry();
    // Dropping the names also forgets Odds, whose asset in pool "b" has not been released.
    EXPECT_FALSE(settings.IsReady() || settings.KnowsAssetByName("Odds"));
}

TEST_F(AssetProviderTest, AnAtlasKnowsItsPictures) {
    const Kiln::LogSink log;
    const Kiln::TemporaryFolder folder;
    // An empty file will do, as the test asks only for the picture's name and path.
    Kiln::WriteFileWhole(folder.Path() + "/Coin.png", "");
    // Both addresses give the name Icons, since ".v2" is cut off like an ending. Only one of them
    // can be loaded at a time.
    for (const char* address : {"A/Icons.v2", "B/Icons"})
        content.Add<Kiln::SpriteAtlas>(address, "Atlases", folder.Path());
    Start();
    const auto atlases = services->Create<AtlasManager>();
    EXPECT_EQ(ResultOf(atlases->LoadAsync("A/Icons.v2", "a")), Loaded);
    EXPECT_EQ(atlases->GetSpritePath("Coin"), "Icons/Coin");
    EXPECT_EQ(atlases->GetSprite("Icons", "Coin"), Kiln::Picture{"Icons/Coin"});
    EXPECT_FALSE(atlases->HasLoadedSprite("Gem"));
    EXPECT_EQ(ResultOf(atlases->LoadAsync("B/Icons", "b")), Failed); // the name is taken
    // Frees the name Icons along with the atlas, so B/Icons can load afterwards.
    Pools().Release("a");
    EXPECT_FALSE(atlases->HasLoadedAtlas("Icons"));
    EXPECT_EQ(ResultOf(atlases->LoadAsync("B/Icons", "b")), Loaded);

    // A path has one slash, with the atlas before it and the picture after it. None or two, as in
    // the cases below, give nothing.
    EXPECT_EQ(AtlasManager::TryParsePath("Icons/Coin"),
              (std::pair<std::string, std::string>("Icons", "Coin")));
    for (const char* wrong : {"", "Coin", "a/b/c"})
        EXPECT_FALSE(AtlasManager::TryParsePath(wrong)) << wrong;
}

} // namespace Quorvel
