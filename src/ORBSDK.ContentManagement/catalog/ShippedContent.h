#pragma once

#include "ORBSDK.ContentManagement/catalog/IContentSource.h"

namespace Quorvel {

// The content that comes with the game, so that nothing needs to be fetched: the bundles in assets/bundles.
class ShippedContent : public IContentSource {
public:
    Kiln::Task<> ReadCatalogAsync(AssetCatalog& catalog) override;
    Kiln::Task<std::uint64_t> GetDownloadSizeAsync(std::vector<std::string> addresses) override;
    ContentDownload DownloadDependencies(std::vector<std::string> addresses) override;
    void CleanBundleCache() override {}
};

} // namespace Quorvel
