#pragma once

#include <string>

// A catalog that comes packed with the game, for a first start without a network.
namespace Quorvel::BuiltInContentCatalogService {

// Whether there is an unpacked catalog already, and a packed one.
bool IsCachedCatalogExists();
bool IsBuildInCatalogExist();
// Raises an error when the packed one can't be read or written.
void ExtractBuiltInToCache();

// Packs the catalog that a build of the content has left in the folder.
void CatalogToStreamingAssets(const std::string& buildFolder, const std::string& version);

} // namespace Quorvel::BuiltInContentCatalogService
