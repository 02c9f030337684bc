/*
 * Puts the content services through a million random steps and checks that nothing stays in
 * memory. Loads, releases and waits mix freely, so releases often meet loads still under way.
 * Every 100 steps the loaded bundles must be usable; every 1000 steps everything is released and
 * the count of living assets must be 0.
 */
#include "ORBSDK.ContentManagement/TestContent.h"

#include "Kiln/base/Log.h"
#include "ORBSDK.ContentManagement/bundles/ManifestTokensService.h"

#include <array>
#include <random>

namespace Quorvel {

class RandomContentTest : public ContentTest {
protected:
    // Loads, releases or waits at random.
    void Step() {
        const std::string bundle = AnyOf(bundles);
        const std::string pool = AnyOf(pools);
        const auto token = tokens->GetTokenFor(AnyOf(owners));
        // Cases 0 and 1 do the same, so loading a bundle for an owner comes up twice as often as
        // other steps. Only 11 reaches the default.
        switch (random() % 12) {
        case 0:
        case 1:
            return (void)token->LoadContentAsync(bundle);
        case 2:
            return (void)token->UnloadContentAsync();
        case 3:
            return tokens->Release(AnyOf(owners));
        case 4:
            return (void)manifests->LoadAsync(bundle);
        case 5:
            return (void)manifests->UnloadAsync(bundle);
        case 6:
            return (void)Get<GameObjectAssetProvider>().LoadAsync(bundle + "/Prefabs/Popup.yaml", pool);
        case 7:
            return Get<GameObjectAssetProvider>().ReleaseFromPool(bundle + "/Prefabs/Popup.yaml", pool);
        case 8:
            return (void)Get<SpriteAtlasProvider>().PreloadAsync(bundle + "/Atlases/" + bundle + "Art", pool);
        case 9:
            return Get<ResourcesRuntimeService>().Release(random() % 2 ? pool : bundle);
        case 10:
            return (void)screen.Find(bundle + "Art");
        default:
            // Runs 0 to 2 frames, so many loads are still unfinished when the next step comes.
            Frame(static_cast<int>(random() % 3));
        }
    }
    template <std::size_t N> const char* AnyOf(const std::array<const char*, N>& names) {
        return names[random() % N];
    }

    // Checks that loaded bundles can be used.
    void CheckBundles() {
        for (const std::string bundle : bundles)
            if (const auto loaded = manifests->TryGetLoaded(bundle)) {
                ASSERT_TRUE(loaded->TryGet("Popup")) << bundle;
                ASSERT_EQ(loaded->TryGet("Popup")->Name(), "Popup");
            }
    }

    // Releases everything. Loads under way must leave nothing in memory, either.
    void ReleaseEverything() {
        tokens->ReleaseAll();
        for (const std::string bundle : bundles)
            (void)manifests->UnloadAsync(bundle);
        for (const std::string pool : pools)
            Get<ResourcesRuntimeService>().Release(pool);
        // Lets loads that were under way come to their end, so that what they made is freed before
        // the count.
        Frame(30);
    }

    // "Broken" has one asset that fails to load, and "Unknown" is never added to the content.
    const std::array<const char*, 5> bundles{"Spring", "Summer", "Autumn", "Broken", "Unknown"};
    const std::array<const char*, 3> pools{"early", "late", "none"};
    const std::array<const char*, 3> owners{"gemOffer", "chainOffer", "couponOffer"};
    // A fixed seed gives the same steps in each run, so a failure can be repeated.
    std::mt19937 random{2030};
    Kiln::KnownAtlases screen;
    ManifestTokensService* tokens = nullptr;
    ManifestLoadService* manifests = nullptr;
};

TEST_F(RandomContentTest, EverythingLoadedIsFreedWhenReleased) {
    const Kiln::LogSink log; // for errors of the broken bundle
    for (const std::string bundle : bundles)
        if (bundle != "Unknown") content.AddBundle(bundle, {"Popup", "Icon"}, {bundle + "Art"});
    content.broken = {"Broken/Prefabs/Icon.yaml"};
    Start();
    tokens = &Get<ManifestTokensService>();
    manifests = &Get<ManifestLoadService>();

    for (int i = 1; i <= 1'000'000; ++i) {
        Step();
        if (i % 100 == 0) CheckBundles();
        if (i % 1000 > 0) continue;
        ReleaseEverything();
        ASSERT_EQ(content.Living(), 0) << "after " << i << " steps";
    }
    // Without this, the test would also pass if hardly anything had been loaded.
    EXPECT_GT(content.made, 100'000);
}

} // namespace Quorvel
