/*
 * Packs a catalog and its checksum file into an archive among the game's assets, and unpacks that
 * archive into the content folder on the device. Both directions use the same archive path.
 */
#include "ORBSDK.ContentManagement/downloads/BuiltInContentCatalogService.h"

#include "Kiln/base/ApplicationFacts.h"
#include "ORBSDK.ContentManagement/downloads/BuiltInCompressedDataService.h"
#include "Tillwick.Core/data/ZipUtils.h"

#include <filesystem>

namespace Quorvel::BuiltInContentCatalogService {

namespace {

std::string PackedCatalog() { return BuiltInCompressedDataService::GetPathToBuiltInPackage("catalog"); }
// Must stay the folder from which PublishedContent reads its kept catalog.
std::string CacheFolder() { return Kiln::ApplicationFacts::Current().dataPath + "/content"; }

} // namespace

bool IsCachedCatalogExists() { return std::filesystem::exists(CacheFolder()); }

bool IsBuildInCatalogExist() { return BuiltInCompressedDataService::Exists(PackedCatalog()); }

void ExtractBuiltInToCache() { BuiltInCompressedDataService::ExtractToPath(CacheFolder(), PackedCatalog()); }

void CatalogToStreamingAssets(const std::string& buildFolder, const std::string& version) {
    // Version "1.2" packs "catalog_1.2.json" and "catalog_1.2.hash". The first must equal
    // PublishedCatalog::FileName() to be found after unpacking.
    const std::string name = "catalog_" + version;
    ZipUtils::CompressToZip(buildFolder, {name + ".json", name + ".hash"}, PackedCatalog());
}

} // namespace Quorvel::BuiltInContentCatalogService
