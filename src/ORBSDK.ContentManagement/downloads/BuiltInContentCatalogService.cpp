#include "ORBSDK.ContentManagement/downloads/BuiltInContentCatalogService.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Files.h"
#include "Tillwick.Core/data/ZipUtils.h"

#include <filesystem>

namespace Quorvel::BuiltInContentCatalogService {

namespace {

std::string PackedCatalog() { return Kiln::ApplicationFacts::Current().assetsPath + "/catalog.zip"; }
std::string CacheFolder() { return Kiln::ApplicationFacts::Current().dataPath + "/content"; }

} // namespace

bool IsCachedCatalogExists() { return std::filesystem::exists(CacheFolder()); }

bool IsBuildInCatalogExist() { return std::filesystem::exists(PackedCatalog()); }

void ExtractBuiltInToCache() { ZipUtils::ExtractZip(Kiln::ReadFile(PackedCatalog()), CacheFolder()); }

void CatalogToStreamingAssets(const std::string& buildFolder, const std::string& version) {
    const std::string name = "catalog_" + version;
    ZipUtils::CompressToZip(buildFolder, {name + ".json", name + ".hash"}, PackedCatalog());
}

} // namespace Quorvel::BuiltInContentCatalogService
