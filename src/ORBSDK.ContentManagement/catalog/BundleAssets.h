#pragma once

#include "ORBSDK.ContentManagement/catalog/AssetCatalog.h"

#include <filesystem>
#include <string>
#include <vector>

namespace Quorvel {

// A bundle of content is a folder, whose name is the bundle's key. It contains
//   KEYManifest.yaml   registers the bundle; a comment in it says the purpose of the bundle
//   Prefabs/*.yaml     object templates, also in subfolders; no two should have the same file name
//   Atlases/NAME/*     pictures, which templates name "NAME/file"; no two atlases have the same name
namespace BundleAssets {

// Adds the assets in these files, whose names begin with the bundle's key. The files are already in the
// folder, or fetch downloads them.
void AddTo(AssetCatalog& catalog, const std::filesystem::path& folder, const std::vector<std::string>& files,
           const AssetFetch& fetch = nullptr);

// The bundle that a file or an address belongs to.
std::string KeyOf(const std::string& address);

} // namespace BundleAssets

} // namespace Quorvel
