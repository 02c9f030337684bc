#pragma once

#include "ORBSDK.ContentManagement/catalog/AssetCatalog.h"

#include <filesystem>
#include <string>
#include <vector>

namespace Quorvel {

// Bundles of content as folders. The key of a bundle is its folder's name, and in it are
//   KEYManifest.yaml   makes it known; a comment in it says what the bundle is for
//   Prefabs/*.yaml     object templates, also in subfolders; no two should have the same file name
//   Atlases/NAME/*     pictures, which templates name "NAME/file"; no two atlases have the same name
namespace BundleAssets {

// Adds the assets that are in these files, whose names begin with the bundle's key. They lie below the
// folder, at the latest when they have been fetched.
void AddTo(AssetCatalog& catalog, const std::filesystem::path& folder, const std::vector<std::string>& files,
           const AssetFetch& fetch = nullptr);

// The bundle that a file or an address belongs to.
std::string KeyOf(const std::string& address);

} // namespace BundleAssets

} // namespace Quorvel
