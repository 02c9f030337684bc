#pragma once

#include <string>
#include <string_view>

// How addresses name bundles and what is in them.
namespace Quorvel::BundleNaming {

// "Bundles/SpringManifest.yaml" is the manifest of "Spring".
std::string BundleKeyOf(std::string_view manifestAddress);
// "Spring/Prefabs/Popup.yaml" is the entry "Popup", and atlases are named likewise.
std::string EntryNameOf(std::string_view address);

} // namespace Quorvel::BundleNaming
