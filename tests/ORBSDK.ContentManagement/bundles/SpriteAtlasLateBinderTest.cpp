/*
 * Checks that requests for sprite atlases are answered from the loaded bundles, from the default
 * bundle that a skin replaces and from shared ones. Ask publishes a request whose answer is noted
 * in calls, while KnownAtlases plays the part of the screen. The key lists of default and shared
 * bundles are bound between Install and Run.
 */
#include "ORBSDK.ContentManagement/bundles/SpriteAtlasLateBinder.h"

#include "ORBSDK.ContentManagement/TestContent.h"
#include "ORBSDK.ContentManagement/bundles/BundleKeys.h"

namespace Quorvel {

class SpriteAtlasLateBinderTest : public ContentTest {
protected:
    struct DefaultKeys : IDefaultBundleKeys {
        std::vector<std::string> Keys() const override { return {"Default"}; }
    };
    struct SharedKeys : ISharedBundleKeys {
        std::vector<std::string> Keys() const override { return {"Shared"}; }
    };

    SpriteAtlasLateBinderTest() {
        content.AddBundle("Default", {"Popup"}, {"Leaves"});
        content.AddBundle("Skin", {"Popup", "Icon"}, {"Flowers"});
        content.AddBundle("Other", {"Icon"}, {"Stars"});
        content.AddBundle("Shared", {}, {"Buttons"});
        Install();
        services->Bind<DefaultKeys, IDefaultBundleKeys>();
        services->Bind<SharedKeys, ISharedBundleKeys>();
        Run();
    }
    void Load(const std::string& bundle) {
        ResultOf(Get<ManifestLoadService>().LoadAsync(bundle));
        // The bundle counts as loaded before its pictures are there, so a few more frames are
        // needed.
        Frame(5);
    }
    void Unload(const std::string& bundle) { (void)Get<ManifestLoadService>().UnloadAsync(bundle); }
    // Asks for an atlas as the screen does, and notes the answer.
    void Ask(const std::string& atlas, const std::string& who) {
        Kiln::AtlasRequests().Publish(std::make_shared<Kiln::AtlasRequest>(
            atlas, [=, this](Kiln::SpriteAtlas& found) { calls.push_back(who + ": " + found.Folder()); }));
    }
};

TEST_F(SpriteAtlasLateBinderTest, ASkinMayUseThePicturesOfWhatItReplaces) {
    // Skin has Popup, which is all that Default has, so it's a skin of Default and gets Leaves
    // too. Other shares no entry with Default, so it gets neither Leaves nor Buttons.
    const std::tuple<const char*, std::vector<std::string>> cases[] = {
        {"Default", {"Buttons", "Leaves"}},
        {"Skin", {"Buttons", "Flowers", "Leaves"}},
        {"Other", {"Stars"}},
    };
    for (const auto& [bundle, atlases] : cases) {
        Load(bundle);
        Kiln::KnownAtlases screen;
        std::vector<std::string> found;
        for (const char* atlas : {"Buttons", "Flowers", "Leaves", "Stars"})
            if (screen.Find(atlas)) found.push_back(atlas);
        EXPECT_EQ(found, atlases) << bundle;
        Unload(bundle);
    }
    EXPECT_EQ(content.Living(), 0);
}

TEST_F(SpriteAtlasLateBinderTest, RequestsWaitForTheirAtlas) {
    Ask("Stars", "too early");
    // Replaces the request above, which is never answered. The one named "second", made once the
    // bundle is loaded, doesn't replace this one: both get their answer.
    Ask("Stars", "first");
    const auto load = Get<ManifestLoadService>().LoadAsync("Other");
    while (!Get<ManifestLoadService>().TryGetLoaded("Other"))
        Frame();
    Ask("Stars", "second"); // the bundle is loaded, but its pictures aren't yet
    Frame(5);
    Ask("Stars", "third");
    EXPECT_EQ(calls, (std::vector<std::string>{"first: Stars", "second: Stars", "third: Stars"}));
}

TEST_F(SpriteAtlasLateBinderTest, TheScreenAsksAgainForAnUnloadedAtlas) {
    Kiln::KnownAtlases screen;
    EXPECT_FALSE(screen.Find("Stars"));
    // The second round shows that the screen can find the atlas again after it was forgotten and
    // reloaded.
    for (int i = 0; i < 2; ++i) {
        Load("Other");
        EXPECT_TRUE(screen.Find("Stars"));
        EXPECT_FALSE(screen.ForgetGone());
        Unload("Other");
        EXPECT_FALSE(screen.Find("Stars"));
        EXPECT_TRUE(screen.ForgetGone());
    }
}

} // namespace Quorvel
