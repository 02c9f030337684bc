/*
 * Registers the files below assets/bundles as assets. The download methods have constant answers,
 * since there is nothing to fetch.
 */
#include "ORBSDK.ContentManagement/catalog/ShippedContent.h"

#include "Kiln/base/ApplicationFacts.h"
#include "ORBSDK.ContentManagement/catalog/BundleAssets.h"

#include <filesystem>

namespace Quorvel {

namespace fs = std::filesystem;

Kiln::Task<> ShippedContent::ReadCatalogAsync(AssetCatalog& catalog) {
    const fs::path folder = fs::path(Kiln::ApplicationFacts::Current().assetsPath) / "bundles";
    std::vector<std::string> files;
    // The iterator would throw for a missing folder. Without one, the list of files stays empty.
    // Paths are kept relative to the folder, so that they begin with the bundle's folder.
    if (fs::exists(folder))
        for (const auto& entry : fs::recursive_directory_iterator(folder))
            if (entry.is_regular_file()) files.push_back(entry.path().lexically_relative(folder));
    BundleAssets::AddTo(catalog, folder, files);
    return Kiln::Finished();
}

Kiln::Task<std::uint64_t> ShippedContent::GetDownloadSizeAsync(std::vector<std::string>) {
    return Kiln::Finished<std::uint64_t>(0);
}

ContentDownload ShippedContent::DownloadDependencies(std::vector<std::string>) {
    return {{}, Kiln::Finished()};
}

} // namespace Quorvel
