#pragma once

#include "ORBSDK.ContentManagement/catalog/IContentSource.h"

namespace Quorvel {

// The content that comes with the game, in assets/bundles. Nothing has to be downloaded.
class ShippedContent : public IContentSource {
public:
    Kiln::Task<> ReadCatalogAsync(AssetCatalog& catalog) override;
    Kiln::Task<std::uint64_t> GetDownloadSizeAsync(std::vector<std::string> addresses) override;
    ContentDownload DownloadDependencies(std::vector<std::string> addresses) override;
    void CleanBundleCache() override {}
};

} // namespace Quorvel
