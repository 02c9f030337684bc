/*
 * Checks the content that lies in folders under the game's assets path, from real files to pixels.
 * The fixture points that path to a temporary folder, where tests write bundles, and compares
 * screenshots to see whether pictures are shown. One test goes the whole way through installer,
 * catalog, token and screen; the other reads a catalog alone and looks at its warnings.
 */
#include "ORBSDK.ContentManagement/catalog/ShippedContent.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/TemporaryFolder.h"
#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Screen.h"
#include "ORBSDK.ContentManagement/ContentManagementInstaller.h"
#include "ORBSDK.ContentManagement/bundles/ManifestLoadService.h"
#include "ORBSDK.ContentManagement/bundles/ManifestTokensService.h"
#include "ORBSDK.ContentManagement/catalog/AssetCatalog.h"
#include "ORBSDK.ContentManagement/catalog/ContentCatalogService.h"

#include <SDL_image.h>

#include <filesystem>

namespace Quorvel {

class ShippedContentTest : public Kiln::EngineTest {
protected:
    ShippedContentTest() { Kiln::ApplicationFacts::Current().assetsPath = folder.Path(); }
    ~ShippedContentTest() override {
        // The facts are shared by the whole process, so they're put back for the tests that
        // follow.
        Kiln::ApplicationFacts::Current() = before;
        screen.Resize({1080, 1920}); // other tests expect this size
    }

    static void WriteWhitePicture(const std::string& file) {
        std::filesystem::create_directories(std::filesystem::path(file).parent_path());
        SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 20, 20, 32, SDL_PIXELFORMAT_ARGB8888);
        SDL_FillRect(surface, nullptr, 0xFFFFFFFF);
        IMG_SavePNG(surface, file.c_str());
        SDL_FreeSurface(surface);
    }
    // Takes a screenshot and returns its file's content.
    std::string Shown() {
        screen.TakePicture(folder.Path() + "/shown.png");
        return Kiln::ReadFile(folder.Path() + "/shown.png");
    }

    // Holds the original path, since members are initialized before the constructor's body changes
    // it.
    const Kiln::ApplicationFacts before = Kiln::ApplicationFacts::Current();
    const Kiln::TemporaryFolder folder;
    const Kiln::LogSink log;
    Kiln::Screen screen{engine, folder.Path(), {108, 192}};
};

TEST_F(ShippedContentTest, ATemplateShowsItsPicturesUntilItsBundleIsUnloaded) {
    const std::string bundle = folder.Path() + "/bundles/Spring/";
    Kiln::WriteFileWhole(bundle + "SpringManifest.yaml", "# The offers of spring.\n");
    Kiln::WriteFileWhole(bundle + "Prefabs/Popup.yaml",
                         "name: Popup\nCanvas:\nImage: {Picture: Flowers/Tulip}\n");
    // Subfolders of Prefabs are searched too, and the entry is still found as plain Icon.
    Kiln::WriteFileWhole(bundle + "Prefabs/small/ones/Icon.yaml", "name: Icon\nImage:\n");
    WriteWhitePicture(bundle + "Atlases/Flowers/Tulip.png");

    const auto services = Kiln::Container::Make();
    services->Install(ContentManagementInstaller(BundlePrioritySettings({})));
    services->Start();
    const auto initialization = services->Get<ContentCatalogService>().InitializeAsync();
    const auto token = services->Get<ManifestTokensService>().GetTokenFor("offers");
    const auto load = token->LoadContentAsync("Spring");
    Frame(10);
    const auto popup = services->Get<ManifestLoadService>().TryGetLoaded("Spring");
    ASSERT_TRUE(popup);
    EXPECT_TRUE(popup->TryGet<Kiln::Image>("Popup"));
    EXPECT_TRUE(popup->TryGet<Kiln::Image>("Icon"));

    const auto nothing = Shown();
    // The copy lives in the world and not in the bundle, so it stays when the bundle is unloaded
    // and only loses its pictures.
    engine.world.Copy(*popup->TryGet("Popup"), services);
    EXPECT_NE(Shown(), nothing);
    const auto unload = token->UnloadContentAsync();
    // The pointer kept from before can still be used after unloading, but the bundle has nothing
    // left to give.
    EXPECT_FALSE(popup->TryGet("Popup"));
    EXPECT_EQ(Shown(), nothing);

    // The popup still exists, and shows its pictures again as soon as they are loaded.
    const auto again = token->LoadContentAsync("Spring");
    Frame(10);
    EXPECT_NE(Shown(), nothing);
    // Anything logged on the way fails the test, warnings too.
    for (const auto& entry : log.Entries())
        ADD_FAILURE() << entry.text;
}

TEST_F(ShippedContentTest, AFolderThatIsNotReadIsReported) {
    // The folder is called Prefab and not Prefabs, and Configs isn't read either, so only the
    // manifest and the Flowers atlas give locations.
    for (const char* file :
         {"SpringManifest.yaml", "Prefab/Popup.yaml", "Configs/Prices.tsv", "Atlases/Flowers/Tulip.png"})
        Kiln::WriteFileWhole(folder.Path() + "/bundles/Spring/" + file, "");
    AssetCatalog catalog;
    (void)ShippedContent().ReadCatalogAsync(catalog);
    EXPECT_EQ(catalog.Locations().size(), 2U);
    // Both folders are named in this one entry, since both checks below find their text.
    EXPECT_EQ(log.Entries().size(), 1U);
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Warning, "Spring/Prefab isn't read"));
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Warning, "Spring/Configs isn't read"));
}

} // namespace Quorvel
