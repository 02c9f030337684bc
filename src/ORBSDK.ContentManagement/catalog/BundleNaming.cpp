#include "ORBSDK.ContentManagement/catalog/BundleNaming.h"

namespace Quorvel::BundleNaming {

std::string BundleKeyOf(std::string_view manifestAddress) {
    constexpr std::string_view suffix = "Manifest";
    std::string key = EntryNameOf(manifestAddress);
    if (key.size() > suffix.size() && key.ends_with(suffix)) key.resize(key.size() - suffix.size());
    return key;
}

std::string EntryNameOf(std::string_view address) {
    const std::string_view file = address.substr(address.find_last_of("/\\") + 1);
    return std::string(file.substr(0, file.rfind('.')));
}

} // namespace Quorvel::BundleNaming
