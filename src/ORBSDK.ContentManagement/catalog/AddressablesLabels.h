#pragma once

// The labels of assets. The folders of a bundle are named like the label of what is in them.
namespace Quorvel::AddressablesLabels {

inline constexpr const char* Default = "default"; // where a lookup goes on when nothing has its label
inline constexpr const char* Manifests = "Manifests";
inline constexpr const char* Prefabs = "Prefabs";
inline constexpr const char* Atlases = "Atlases";

} // namespace Quorvel::AddressablesLabels
