#pragma once

#include <string>

// A catalog that comes packed with the game, for a first start without a network.
namespace Quorvel::BuiltInContentCatalogService {

// Whether the catalog has been unpacked, and whether there is a packed one.
bool IsCachedCatalogExists();
bool IsBuildInCatalogExist();
// Unpacks the catalog. Raises an error if that fails.
void ExtractBuiltInToCache();

// Packs the catalog that a build of the content has left in the folder.
void CatalogToStreamingAssets(const std::string& buildFolder, const std::string& version);

} // namespace Quorvel::BuiltInContentCatalogService
