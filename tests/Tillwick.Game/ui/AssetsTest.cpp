#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Log.h"
#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Screen.h"
#include "Kiln/canvas/Sprite.h"
#include "Kiln/canvas/SpriteAtlas.h"
#include "Kiln/engine/Engine.h"
#include "ORBSDK.ContentManagement/catalog/ContentCatalogAddressesCollector.h"
#include "ORBSDK.ContentManagement/catalog/InternalResourcesCatalogManager.h"
#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"
#include "ORBSDK.ContentManagement/catalog/ShippedContent.h"
#include "Tillwick.Audio/DefaultAudioLoader.h"
#include "Tillwick.Audio/DynamicAudioSource.h"
#include "Tillwick.Audio/DynamicClip.h"
#include "Tillwick.Audio/RandomClip.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/farm/crops/PlotDatas.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

class AssetsTest : public testing::Test {
protected:
    AssetsTest() {
        // The server's assets have bundles too.
        for (const char* place : {"assets/Kestrun", "assets"}) {
            Kiln::ApplicationFacts::Current().assetsPath = place;
            EXPECT_TRUE(ShippedContent().ReadCatalogAsync(catalog).IsDone());
        }
        bundles.RebuildResourcesCatalog();
    }
    ~AssetsTest() override { Kiln::ApplicationFacts::Current() = before; }

    // Requests each picture, as the first drawing would. A missing one is logged.
    template <class Shows> static void LookAtPictures(const Kiln::SceneObject& tree) {
        for (const auto* shown : tree.GetAllInChildren<Shows>())
            if (!shown->GetPicture().name.empty()) Kiln::Screen::SizeOf(shown->GetPicture());
    }
    // Requests each sound, as its component would.
    void ListenTo(const Kiln::SceneObject& tree) {
        for (const auto* clip : tree.GetAllInChildren<DynamicClip>())
            sounds.Load(clip->name);
        for (const auto* source : tree.GetAllInChildren<DynamicAudioSource>())
            sounds.Load(source->name);
        for (const auto* random : tree.GetAllInChildren<RandomClip>())
            for (const auto& name : random->clips)
                sounds.Load(name);
    }
    void Check(const Kiln::SceneObject& tree) {
        LookAtPictures<Kiln::Image>(tree);
        LookAtPictures<Kiln::Sprite>(tree);
        ListenTo(tree);
    }
    // A folder of pictures that isn't in the art folder must be in a bundle.
    void GiveAtlas(const Kiln::AtlasRequest& request) {
        const auto address = bundles.TryGetAtlasAddress(request.atlas);
        ASSERT_TRUE(address) << "There is no folder of pictures \"" << request.atlas << "\".";
        atlases.push_back(InternalResourcesCatalogManager::CollectResourceLocation(
                              catalog, typeid(Kiln::SpriteAtlas), {*address})
                              ->Make());
        request.answer(static_cast<Kiln::SpriteAtlas&>(*atlases.back()));
    }

    const Kiln::ApplicationFacts before = Kiln::ApplicationFacts::Current();
    Kiln::Engine engine{"assets"};
    const Kiln::Screen screen{engine, "assets", {100, 100}};
    const Kiln::LogSink log;
    AssetCatalog catalog;
    const ContentCatalogAddressesCollector addresses{catalog};
    ManifestAssetsRegistry bundles{addresses};
    DefaultAudioLoader sounds{{}, "assets/sounds"};
    std::vector<std::shared_ptr<Kiln::Destroyable>> atlases;
    const Kiln::Subscription requests =
        Kiln::AtlasRequests().Subscribe([this](const auto& request) { GiveAtlas(*request); });
};

// Reading a file checks each class, field, member and reference that it names.
TEST_F(AssetsTest, AllScenesAndTemplatesCanBeReadAndHaveTheirPictures) {
    const auto templates = engine.templates.TemplatePaths();
    const auto scenes = engine.templates.SceneNames();
    EXPECT_FALSE(templates.empty());
    EXPECT_FALSE(scenes.empty());
    for (const auto& path : templates)
        EXPECT_NO_THROW(Check(engine.templates.Get(path))) << path;
    for (const auto& name : scenes)
        EXPECT_NO_THROW(Check(*engine.templates.BuildScene(name))) << name;
    for (const auto& address : addresses.CollectResourcesByLabel(typeid(Kiln::SceneObject), "Prefabs")) {
        const auto* location = InternalResourcesCatalogManager::CollectResourceLocation(
            catalog, typeid(Kiln::SceneObject), {address});
        EXPECT_NO_THROW(Check(static_cast<const Kiln::SceneObject&>(*location->Make()))) << address;
    }
    for (const auto& entry : log.Entries())
        ADD_FAILURE() << entry.text;
}

// A new crop needs a row in the table, a text and a picture.
TEST(AssetsOfCropsTest, EachRowHasItsTextPictureAndBed) {
    const Kiln::LogSink log;
    RunningGame game;
    const auto& crops = game.Get<PlotDatas>().NameToData;
    EXPECT_GT(crops.Size(), 0U);
    for (const auto& [name, crop] : crops) {
        EXPECT_NO_THROW(game.Get<ILocalizationService>().Text(crop->NameKey()));
        EXPECT_GT(Kiln::Screen::SizeOf({name}).x, 0) << name;
        EXPECT_NO_THROW(game.phone.engine.templates.Get("Beds/" + crop->Bed)) << name;
    }
}

} // namespace Quorvel::Tillwick
