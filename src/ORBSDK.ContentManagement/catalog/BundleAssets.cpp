/*
 * Sorts a bundle's files by their place in the folder and adds catalog entries for them. A
 * manifest or template gets an entry of its own, while the pictures of an atlas share one. No file
 * is read here: an entry carries a function that builds its asset on demand.
 */
#include "ORBSDK.ContentManagement/catalog/BundleAssets.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/Text.h"
#include "Kiln/canvas/SpriteAtlas.h"
#include "Kiln/engine/Engine.h"
#include "ORBSDK.ContentManagement/catalog/AddressablesLabels.h"
#include "ORBSDK.ContentManagement/catalog/SettingsAsset.h"
#include "ORBSDK.Core/LogBuilder.h"

#include <set>

namespace Quorvel::BundleAssets {

namespace fs = std::filesystem;
namespace Labels = AddressablesLabels;

namespace {

std::shared_ptr<Kiln::SceneObject> BuildTemplate(const fs::path& file, const std::string& address) {
    return Kiln::Engine::Current().templates.Build(Kiln::Node::Parse(Kiln::ReadFile(file), address));
}

} // namespace

// "Spring/Prefabs/Popup.yaml" gives "Spring". Text without a slash is returned whole.
std::string KeyOf(const std::string& address) { return address.substr(0, address.find('/')); }

void AddTo(AssetCatalog& catalog, const fs::path& folder, const std::vector<std::string>& files,
           const AssetFetch& fetch) {
    // Sets, so that an atlas with many pictures is added once and a folder is named once in the
    // warning.
    std::set<std::string> atlases, unknown;
    for (const auto& file : files) {
        // "Spring/Atlases/Icons/a.png" has four parts and yields the atlas "Spring/Atlases/Icons".
        // Only pictures directly in an atlas's folder count.
        const auto parts = Kiln::Split(file, '/');
        if (parts.size() == 2 && parts[1] == parts[0] + "Manifest.yaml")
            catalog.Add<SettingsAsset>(
                file, Labels::Manifests, [] { return std::make_shared<DistributionContentManifest>(); },
                fetch);
        else if (parts.size() > 2 && parts[1] == Labels::Prefabs)
            catalog.Add<Kiln::SceneObject>(
                file, Labels::Prefabs, [=] { return BuildTemplate(folder / file, file); }, fetch);
        else if (parts.size() == 4 && parts[1] == Labels::Atlases)
            atlases.insert(file.substr(0, file.rfind('/')));
        else if (parts.size() > 2 && parts[1] != Labels::Atlases)
            unknown.insert(parts[0] + "/" + parts[1]);
    }
    // The function copies the folder and the name, because it runs after this call has returned.
    for (const auto& atlas : atlases)
        catalog.Add<Kiln::SpriteAtlas>(
            atlas, Labels::Atlases, [=] { return std::make_shared<Kiln::SpriteAtlas>(folder / atlas); },
            fetch);

    // Warns, because files in a misspelt folder, or in one that isn't read yet, would silently be missing.
    LogBuilder warning = LogBuilder::Warning();
    for (const auto& name : unknown)
        warning.AppendLine("[Content] " + name + " isn't read: the game reads Prefabs and Atlases");
}

} // namespace Quorvel::BundleAssets
