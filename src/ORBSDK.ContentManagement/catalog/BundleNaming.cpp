/*
 * Cuts bundle keys and entry names out of addresses, and compares entry names to tell skins.
 */
#include "ORBSDK.ContentManagement/catalog/BundleNaming.h"

#include <algorithm>

namespace Quorvel::BundleNaming {

std::string FileNameWithoutExtension(std::string_view path) {
    // Without a slash, npos + 1 is 0 and the whole path is the file name. Only the last extension
    // goes: "a.b.yaml" gives "a.b".
    const std::string_view file = path.substr(path.find_last_of("/\\") + 1);
    return std::string(file.substr(0, file.rfind('.')));
}

std::string BundleKeyOf(std::string_view manifestAddress) {
    std::string key = FileNameWithoutExtension(manifestAddress);
    // A file named just "Manifest" keeps its name, so the key doesn't become empty.
    if (key.size() > ManifestSuffix.size() && key.ends_with(ManifestSuffix))
        key.resize(key.size() - ManifestSuffix.size());
    return key;
}

bool IsSkinOf(const std::vector<std::string>& candidateEntryNames,
              const std::vector<std::string>& defaultEntryNames) {
    return !defaultEntryNames.empty() && std::ranges::all_of(defaultEntryNames, [&](const auto& name) {
        return std::ranges::find(candidateEntryNames, name) != candidateEntryNames.end();
    });
}

} // namespace Quorvel::BundleNaming
