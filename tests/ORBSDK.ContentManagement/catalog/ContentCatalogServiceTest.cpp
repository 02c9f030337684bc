/*
 * Checks how assets are looked up by address and label, and how the catalog service reads its
 * catalog and answers questions about downloads. The lookup test works on a catalog filled by
 * hand. The others use prepared content whose reading the test completes or fails, and they count
 * reads and size queries to show that work is shared and not repeated.
 */
#include "ORBSDK.ContentManagement/catalog/ContentCatalogService.h"

#include "ORBSDK.ContentManagement/TestContent.h"
#include "ORBSDK.ContentManagement/catalog/InternalResourcesCatalogManager.h"

namespace Quorvel {

TEST(InternalResourcesCatalogManagerTest, ALabelFallsBackToTheDefaultOneAndThenToTheAddress) {
    using namespace InternalResourcesCatalogManager;
    AssetCatalog catalog;
    const auto add = [&](const char* address, const char* label) {
        catalog.Add<SettingsAsset>(address, label, nullptr);
    };
    add("Odds", "spring");
    add("Prices", "default");
    add("Names", "autumn");
    struct Case {
        AddressLabelPair asked;
        std::string exactly;
        std::string withFallback;
    };
    // Prices has no spring label, so the exact lookup finds nothing and the fallback takes its
    // default one. Names has neither label, so the address alone decides. Unknown fails at each of
    // these steps.
    const Case cases[] = {
        {{"Odds", "spring"}, "Odds", "Odds"},
        {{"", "autumn"}, "Names", "Names"},
        {{"Prices", "spring"}, "", "Prices"},
        {{"Names", "spring"}, "", "Names"},
        {{"", "winter"}, "", "Prices"},
        {{"Unknown", "spring"}, "", ""},
        {{"", ""}, "", ""},
    };
    for (const auto& [asked, exactly, withFallback] : cases) {
        // A null result becomes an empty string, so finding nothing can be compared like a find.
        const auto addressOf = [](const ResourceLocation* found) { return found ? found->Address : ""; };
        EXPECT_EQ(addressOf(CollectResourceLocation(catalog, typeid(SettingsAsset), asked)), exactly)
            << asked.ToString();
        EXPECT_EQ(addressOf(CollectResourceLocationWithFallback(catalog, typeid(SettingsAsset), asked)),
                  withFallback)
            << asked.ToString();
        // The type must match too: the same pairs find nothing among scene objects.
        EXPECT_FALSE(CollectResourceLocation(catalog, typeid(Kiln::SceneObject), asked)) << asked.ToString();
    }
}

TEST_F(ContentTest, LoadsWaitForTheCatalog) {
    content.AddBundle("Spring", {"Popup"});
    Install();
    auto& catalog = Get<ContentCatalogService>();
    // Asked for before initialization has even begun; the load waits instead of failing.
    const auto load = Get<ManifestLoadService>().LoadAsync("Spring");
    const auto initialization = catalog.InitializeAsync();
    Frame(5);
    EXPECT_FALSE(load.IsDone());
    EXPECT_FALSE(catalog.IsContentCatalogsAccessible());

    content.reading.Set();
    EXPECT_EQ(ResultOf(load), ManifestLoadResult::Loaded);
    EXPECT_TRUE(initialization.IsDone());
    EXPECT_TRUE(catalog.InitializeAsync().IsDone());
    EXPECT_EQ(content.reads, 1);
}

TEST_F(ContentTest, WithoutACatalogNothingIsEverLoaded) {
    content.AddBundle("Spring", {"Popup"});
    content.reading.Fail(std::make_exception_ptr(Kiln::IOError("no disk")));
    Install();
    const auto load = Get<ManifestLoadService>().LoadAsync("Spring");
    // The second call gets the same error while reads stays at 1: the failure is kept, and the
    // catalog isn't read again.
    for (int i = 0; i < 2; ++i) {
        const auto initialization = Get<ContentCatalogService>().InitializeAsync();
        Frame(5);
        ASSERT_TRUE(initialization.HasFailed());
        EXPECT_EQ(
            Kiln::ErrorText(initialization.Error()),
            "InvalidOperationError: [Content] Addressables initialisation ended with status Failed. ---> "
            "IOError: no disk");
    }
    EXPECT_FALSE(load.IsDone());
    EXPECT_EQ(content.reads, 1);
}

TEST_F(ContentTest, KnowsWhichBundlesAreDownloaded) {
    for (const char* bundle : {"Spring", "Summer"})
        content.AddBundle(bundle, {"Popup"});
    content.missingBytes = {{"Spring/SpringManifest.yaml", 100}, {"Summer/SummerManifest.yaml", 20}};
    Start();
    auto& catalog = Get<ContentCatalogService>();
    std::vector<std::string> arrived;
    const auto told = catalog.ManifestCheckedAsDownloaded().Subscribe(
        [&](const std::string& manifest) { arrived.push_back(manifest); });
    EXPECT_FALSE(ResultOf(catalog.IsBundleDownloaded("Spring")));
    // 100 for Spring, nothing for Unknown and 20 for Summer.
    EXPECT_EQ(ResultOf(catalog.GetDownloadSizeForManifests({"Spring", "Unknown", "Summer"})), 120U);
    EXPECT_EQ(ResultOf(catalog.GetDownloadSizeForManifest("Summer")), 20U);
    // Popup has no missing bytes and the manifest lacks 100. The last address isn't in the
    // catalog, which counts as not downloaded.
    for (const auto& [address, isThere] : {std::pair("Spring/Prefabs/Popup.yaml", true),
                                           {"Spring/SpringManifest.yaml", false},
                                           {"Unknown/Popup.yaml", false}})
        EXPECT_EQ(ResultOf(catalog.IsAssetDownloaded(address)), isThere) << address;

    content.missingBytes.clear();
    content.sizesAsked.clear();
    // No frame runs between the two calls, so both share one size query. Unknown adds none, and
    // the event is raised once although the answer for Spring is yes three times.
    const auto first = catalog.IsBundleDownloaded("Spring");
    const auto second = catalog.IsBundleDownloaded("Spring");
    EXPECT_TRUE(ResultOf(first) && ResultOf(second));
    EXPECT_FALSE(ResultOf(catalog.IsBundleDownloaded("Unknown")));
    EXPECT_EQ(content.sizesAsked.size(), 1U);
    EXPECT_TRUE(ResultOf(catalog.IsBundleDownloaded("Spring")));
    EXPECT_EQ(arrived, std::vector<std::string>{"Spring"});
}

} // namespace Quorvel
