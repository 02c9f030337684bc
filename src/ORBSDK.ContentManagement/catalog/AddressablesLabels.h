#pragma once

#include <algorithm>
#include <array>
#include <string_view>

// The labels of assets.
namespace Quorvel::AddressablesLabels {

inline constexpr const char* Default = "default"; // also searched if nothing is found under another label
inline constexpr const char* Manifests = "Manifests";
inline constexpr const char* Prefabs = "Prefabs";
inline constexpr const char* Configs = "Configs";
inline constexpr const char* Atlases = "Atlases";
inline constexpr const char* Sprites = "Sprites";
inline constexpr const char* Animations = "Animations";
inline constexpr const char* Materials = "Materials";
inline constexpr const char* Audio = "Audio";

// The folders that a bundle may have. Each is named like the label of its assets. The game reads only Prefabs
// and Atlases.
inline constexpr std::array<std::string_view, 8> BundleFolders{Manifests, Prefabs,    Configs,   Atlases,
                                                               Sprites,   Animations, Materials, Audio};
constexpr bool IsBundleFolder(std::string_view folder) {
    return std::ranges::find(BundleFolders, folder) != BundleFolders.end();
}

} // namespace Quorvel::AddressablesLabels
