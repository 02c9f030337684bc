#pragma once

#include "ORBSDK.ContentManagement/catalog/IContentSource.h"

namespace Quorvel {

// The content that comes with the game, so that nothing needs to be fetched. Each folder in assets/bundles is
// a bundle, whose key is the folder's name:
//   KEYManifest.yaml   makes it known; a comment in it says what the bundle is for
//   Prefabs/*.yaml     object templates
//   Atlases/NAME/*     pictures, which templates name "NAME/file"; no two atlases have the same name
class ShippedContent : public IContentSource {
public:
    Kiln::Task<> ReadCatalogAsync(AssetCatalog& catalog) override;
    Kiln::Task<std::uint64_t> GetDownloadSizeAsync(std::vector<std::string> addresses) override;
    ContentDownload DownloadDependencies(std::vector<std::string> addresses) override;
    void CleanBundleCache() override {}
};

} // namespace Quorvel
