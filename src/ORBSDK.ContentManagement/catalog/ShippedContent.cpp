#include "ORBSDK.ContentManagement/catalog/ShippedContent.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Files.h"
#include "Kiln/canvas/SpriteAtlas.h"
#include "Kiln/engine/Engine.h"
#include "ORBSDK.ContentManagement/catalog/AddressablesLabels.h"
#include "ORBSDK.ContentManagement/catalog/AssetCatalog.h"
#include "ORBSDK.ContentManagement/catalog/SettingsAsset.h"
#include "ORBSDK.Core/LogBuilder.h"

#include <filesystem>

namespace Quorvel {

namespace fs = std::filesystem;

namespace {

// What is in a folder; nothing when it isn't there.
std::vector<fs::path> EntriesOf(const fs::path& folder) {
    if (!fs::exists(folder)) return {};
    return {fs::directory_iterator(folder), fs::directory_iterator()};
}

// Nobody would ever miss what is in a folder with a misspelt name.
void LogUnknownFolders(const fs::path& bundle) {
    LogBuilder warning = LogBuilder::Warning();
    for (const auto& entry : EntriesOf(bundle))
        if (fs::is_directory(entry) && !AddressablesLabels::IsBundleFolder(entry.filename().string()))
            warning.AppendLine("[Content] " + (bundle.filename() / entry.filename()).string() +
                               " isn't read: the folders of bundles are Prefabs and Atlases");
}

} // namespace

Kiln::Task<> ShippedContent::ReadCatalogAsync(AssetCatalog& catalog) {
    const fs::path bundles = fs::path(Kiln::ApplicationFacts::Current().assetsPath) / "bundles";
    const auto addressOf = [&](const fs::path& path) { return path.lexically_relative(bundles).string(); };

    for (const auto& bundle : EntriesOf(bundles)) {
        const fs::path manifest = bundle / (bundle.filename().string() + "Manifest.yaml");
        if (fs::exists(manifest))
            catalog.Add<SettingsAsset>(addressOf(manifest), AddressablesLabels::Manifests,
                                       [] { return std::make_shared<DistributionContentManifest>(); });

        LogUnknownFolders(bundle);
        for (const auto& file : EntriesOf(bundle / AddressablesLabels::Prefabs))
            catalog.Add<Kiln::SceneObject>(addressOf(file), AddressablesLabels::Prefabs,
                                           [file, address = addressOf(file)] {
                                               return Kiln::Engine::Current().templates.Build(
                                                   Kiln::Node::Parse(Kiln::ReadFile(file), address));
                                           });

        for (const auto& folder : EntriesOf(bundle / AddressablesLabels::Atlases))
            catalog.Add<Kiln::SpriteAtlas>(addressOf(folder), AddressablesLabels::Atlases,
                                           [folder] { return std::make_shared<Kiln::SpriteAtlas>(folder); });
    }
    return Kiln::Finished();
}

Kiln::Task<std::uint64_t> ShippedContent::GetDownloadSizeAsync(std::vector<std::string>) {
    return Kiln::Finished<std::uint64_t>(0);
}

ContentDownload ShippedContent::DownloadDependencies(std::vector<std::string>) {
    return {{}, Kiln::Finished()};
}

} // namespace Quorvel
