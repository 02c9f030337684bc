/*
 * Checks how bundle names are cut from addresses and what the registry derives from the catalog:
 * entries, atlases and skins. A bundle is a skin of another when it has all of the other's
 * entries, whatever else it has. Names come back sorted, and unknown keys give empty results
 * instead of errors.
 */
#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"

#include "ORBSDK.ContentManagement/TestContent.h"
#include "ORBSDK.ContentManagement/catalog/BundleNaming.h"

namespace Quorvel {

using Names = std::vector<std::string>;

TEST(BundleNamingTest, TheEndOfAnAddressIsTheName) {
    // The name starts after the last slash or backslash and ends before the extension, and a
    // trailing Manifest is cut unless it's all there is. A dot in a folder, as in a.b, doesn't
    // count.
    const std::pair<const char*, const char*> cases[] = {
        {"Bundles/SkinAManifest.yaml", "SkinA"},
        {"Bundles/Manifest.yaml", "Manifest"},
        {"Bundles/SkinA.yaml", "SkinA"},
        {"Bundles\\SkinAManifest", "SkinA"},
        {"a.b/Name", "Name"},
        {"K/Prefabs/.hidden", ""},
        {"", ""},
    };
    for (const auto& [address, key] : cases)
        EXPECT_EQ(BundleNaming::BundleKeyOf(address), key) << address;
}

TEST_F(ContentTest, TheRegistryListsEntriesAtlasesAndSkinsOfBundles) {
    content.AddBundle("Spring", {"Popup", "Icon", "Sub/Popup"}, {"Flowers"});
    content.AddBundle("SpringTime", {"Popup"}, {"Flowers", "Bees"});
    content.AddBundle("Empty", {});
    Start();
    const auto& registry = Get<ManifestAssetsRegistry>();

    EXPECT_EQ(registry.Keys(), (Names{"Empty", "Spring", "SpringTime"}));
    EXPECT_EQ(registry.TryGetAddress("Spring"),
              (AddressLabelPair{"Spring/SpringManifest.yaml", "Manifests"}));
    // Sub/Popup gives the same name as Popup, so the name is listed once, with the address of the
    // first.
    EXPECT_EQ(registry.EntryNamesOf("Spring"), (Names{"Icon", "Popup"}));
    EXPECT_EQ(registry.EntriesOf("Spring")[1].Address, "Spring/Prefabs/Popup.yaml");
    // A name that two bundles claim belongs to the first.
    EXPECT_EQ(registry.AtlasNamesOf("SpringTime"), Names{"Bees"});
    EXPECT_EQ(registry.TryGetAtlasAddress("Flowers"), "Spring/Atlases/Flowers");

    // SpringTime has only Popup, which Spring has too. Spring also has Icon, which SpringTime
    // lacks, so it doesn't work the other way round. Empty has no entries and isn't even its own
    // skin.
    EXPECT_EQ(registry.SkinsOf("SpringTime"), (Names{"Spring", "SpringTime"}));
    EXPECT_EQ(registry.SkinsOf("Spring"), Names{"Spring"});
    EXPECT_EQ(registry.SkinsOf("Empty"), Names());

    for (const std::string unknown : {"", "spring", "../Spring"}) {
        EXPECT_FALSE(registry.TryGetAddress(unknown)) << unknown;
        EXPECT_EQ(registry.EntryNamesOf(unknown), Names()) << unknown;
        EXPECT_FALSE(registry.TryGetAtlasAddress(unknown)) << unknown;
        EXPECT_FALSE(registry.IsSkinOf("Spring", unknown)) << unknown;
    }
}

} // namespace Quorvel
