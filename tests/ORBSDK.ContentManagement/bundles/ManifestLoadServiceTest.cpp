/*
 * Checks how bundles are loaded, shared between callers, replaced by newer requests and unloaded,
 * using prepared content with two bundles. Start sets the services up and subscribes to the load
 * and unload events, which land in calls as +key and -key. Tests then start tasks and let frames
 * run until they end, so what is asserted before a frame runs must already hold when the call
 * returns.
 */
#include "ORBSDK.ContentManagement/bundles/ManifestLoadService.h"

#include "Kiln/base/Log.h"
#include "ORBSDK.ContentManagement/TestContent.h"
#include "ORBSDK.ContentManagement/bundles/IContentLoadFaults.h"
#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"

namespace Quorvel {

using enum ManifestLoadResult;

TEST(BundlePrioritySettingsTest, OnlyTheFirstRowOfABundleCounts) {
    using enum BundlesManifestPriority;
    // The flag alone doesn't move a bundle into the common pool: A has it but is loaded by
    // request, so it keeps a pool of its own, while B has the flag and Always and gets __u. D has
    // no row and falls back to its own key.
    const BundlePrioritySettings settings(
        {{"", Always}, {"A", ByRequest, true}, {"A", Always}, {"B", Always, true}, {"C", Always}});
    EXPECT_EQ(settings.AlwaysKeys(), (std::vector<std::string>{"B", "C"}));
    const std::pair<const char*, const char*> pools[] = {{"A", "A"}, {"B", "__u"}, {"C", "C"}, {"D", "D"}};
    for (const auto& [bundle, pool] : pools)
        EXPECT_EQ(settings.PoolKeyOf(bundle), pool) << bundle;
}

class ManifestLoadServiceTest : public ContentTest {
protected:
    ManifestLoadServiceTest() {
        content.AddBundle("Spring", {"Popup", "Icon"});
        content.AddBundle("Icons", {"Star"});
    }
    void Start(const std::vector<BundlePriorityRow>& priorities = {}) {
        ContentTest::Start(priorities);
        manifests = &Get<ManifestLoadService>();
        // This listener comes first and throws, so the recorded +key also shows that one bad
        // listener neither keeps the next from being told nor makes the load fail.
        told.Add(
            manifests->Loaded().Subscribe([](const std::string&) { throw Kiln::Error("a bad listener"); }));
        told.Add(manifests->Loaded().Subscribe([this](const auto& key) { calls.push_back("+" + key); }));
        told.Add(manifests->Unloaded().Subscribe([this](const auto& key) { calls.push_back("-" + key); }));
    }
    std::string ErrorOf(const Kiln::Task<>& task) {
        Frame(10);
        return Kiln::ErrorMessage(task.Error());
    }

    const Kiln::LogSink log;
    ManifestLoadService* manifests = nullptr;
    Kiln::Subscriptions told;
};

TEST_F(ManifestLoadServiceTest, ABundleIsLoadedOnlyOnce) {
    Start();
    const auto first = manifests->LoadAsync("Spring");
    const auto second = manifests->LoadAsync("Spring");
    EXPECT_EQ(ResultOf(first), Loaded);
    EXPECT_EQ(ResultOf(second), Loaded);
    EXPECT_EQ(ResultOf(manifests->LoadAsync("Spring")), Loaded);
    // The manifest, Popup and Icon are made once each, though three loads were asked for.
    EXPECT_EQ(content.made, 3);
    EXPECT_EQ(ResultOf(manifests->LoadAsync("Unknown")), NotExists);
    EXPECT_EQ(ResultOf(manifests->LoadAsync("")), NotExists);

    // The bundle's pool may also be released directly.
    Get<ResourcesRuntimeService>().Release("Spring");
    EXPECT_FALSE(manifests->TryGetLoaded("Spring"));
    EXPECT_EQ(calls, (std::vector<std::string>{"+Spring", "-Spring"}));
}

TEST_F(ManifestLoadServiceTest, TheNewestRequestWins) {
    Start();
    const auto givenUp = manifests->LoadAsync("Spring");
    const auto unload = manifests->UnloadAsync("Spring");
    const auto newest = manifests->LoadAsync("Spring");
    EXPECT_EQ(ResultOf(givenUp), Superseded);
    EXPECT_TRUE(unload.IsDone());
    EXPECT_EQ(ResultOf(newest), Loaded);
    // The load that was given up reported nothing, so the unload had nothing to report either.
    EXPECT_EQ(calls, std::vector<std::string>{"+Spring"});

    const auto gone = manifests->UnloadAsync("Spring");
    EXPECT_FALSE(manifests->TryGetLoaded("Spring"));
    EXPECT_EQ(content.Living(), 0);
}

TEST_F(ManifestLoadServiceTest, ABundleIsLoadedWholeOrNotAtAll) {
    struct OtherSettings : SettingsAsset {};
    // It has the address and label of a manifest but another type, so the result is Failed and not
    // NotExists.
    content.Add<OtherSettings, SettingsAsset>("Wrong/WrongManifest.yaml", "Manifests");
    content.broken = {"Spring/Prefabs/Popup.yaml"};
    // Always with the flag set puts both bundles into one pool, so a failed Spring must take back
    // its own assets without releasing the pool.
    Start({{"Spring", BundlesManifestPriority::Always, true},
           {"Icons", BundlesManifestPriority::Always, true}});
    EXPECT_EQ(ResultOf(manifests->LoadAsync("Icons")), Loaded);
    EXPECT_EQ(ResultOf(manifests->LoadAsync("Spring")), Failed);
    EXPECT_EQ(ResultOf(manifests->LoadAsync("Wrong")), Failed);
    EXPECT_EQ(content.Living(), 2); // the assets of Icons, in the same pool
    EXPECT_TRUE(manifests->TryGetLoaded("Icons")->TryGet("Star"));
}

TEST_F(ManifestLoadServiceTest, BundlesWithPriorityAlwaysAreNeverUnloaded) {
    Start({{"Icons", BundlesManifestPriority::Always}, {"Unknown", BundlesManifestPriority::Always}});
    // The unknown key makes the whole call fail, but Icons is loaded all the same.
    EXPECT_EQ(ErrorOf(manifests->LoadAllAlwaysAsync()),
              "[Content] Always manifest 'Unknown' is not registered in the content catalogs.");
    const auto unload = manifests->UnloadAsync("Icons");
    EXPECT_TRUE(manifests->TryGetLoaded("Icons"));
}

TEST_F(ManifestLoadServiceTest, LoadsCanBeMadeSlowOrFail) {
    struct Faults : IContentLoadFaults {
        int ExtraLoadDelayMs() const override { return 2000; }
        bool ShouldFailLoad(const std::string& manifestKey) const override { return manifestKey == "Spring"; }
    };
    Install({{"Spring", BundlesManifestPriority::Always}});
    // Bound between Install and Run, which is why the fixture's Start isn't used here.
    services->Bind<Faults, IContentLoadFaults>();
    Run();
    manifests = &Get<ManifestLoadService>();
    const auto always = manifests->LoadAllAlwaysAsync();
    const auto icons = manifests->LoadAsync("Icons");
    Play(1.9);
    EXPECT_FALSE(icons.IsDone());
    // Together 2.2 s, just past the extra delay of 2000 ms.
    Play(0.3);
    EXPECT_EQ(ErrorOf(always), "[Content] Always manifest 'Spring' did not load: Failed.");
    EXPECT_EQ(icons.Get(), Loaded);
}

} // namespace Quorvel
