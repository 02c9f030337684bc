#pragma once

#include <string>
#include <string_view>
#include <vector>

// How addresses name bundles and what is in them.
namespace Quorvel::BundleNaming {

inline constexpr std::string_view ManifestSuffix = "Manifest";

std::string FileNameWithoutExtension(std::string_view path);
// "Bundles/SpringManifest.yaml" is the manifest of "Spring".
std::string BundleKeyOf(std::string_view manifestAddress);
// "Spring/Prefabs/Popup.yaml" is the entry "Popup", and atlases are named likewise.
inline std::string EntryNameOf(std::string_view address) { return FileNameWithoutExtension(address); }

// A skin has all entries of the default bundle, which it can therefore replace. A bundle without entries has
// no skins.
bool IsSkinOf(const std::vector<std::string>& candidateEntryNames,
              const std::vector<std::string>& defaultEntryNames);

} // namespace Quorvel::BundleNaming
