#include "ORBSDK.ContentManagement/catalog/AssetCatalog.h"

#include "Kiln/base/Log.h"
#include "ORBSDK.ContentManagement/catalog/AddressablesLabels.h"

#include <algorithm>

namespace Quorvel {

void AssetCatalog::Add(ResourceLocation location) {
    // What somebody still has is shared, and not made again.
    location.Make = [make = std::move(location.Make), made = std::weak_ptr<Kiln::Mortal>()]() mutable {
        auto asset = made.lock();
        if (!asset) made = asset = make();
        return asset;
    };
    _locations.push_back(std::move(location));
}

const ResourceLocation* AssetCatalog::CollectResourceLocation(std::type_index type,
                                                              const AddressLabelPair& pair) const {
    if (pair == AddressLabelPair()) return nullptr;
    const auto found = std::ranges::find_if(_locations, [&](const ResourceLocation& location) {
        return location.Type == type && (pair.Address.empty() || location.Address == pair.Address) &&
               (pair.Label.empty() || location.Label == pair.Label);
    });
    return found == _locations.end() ? nullptr : &*found;
}

const ResourceLocation* AssetCatalog::CollectResourceLocationWithFallback(std::type_index type,
                                                                          AddressLabelPair pair) const {
    const auto* found = CollectResourceLocation(type, pair);
    while (!found && !pair.Label.empty()) {
        pair.Label = pair.Label == AddressablesLabels::Default ? "" : AddressablesLabels::Default;
        found = CollectResourceLocation(type, pair);
    }
    return found;
}

std::vector<std::string> AssetCatalog::CollectResourcesByLabel(std::type_index type,
                                                               const std::string& label) const {
    std::vector<std::string> addresses;
    for (const auto& location : _locations)
        if (location.Type == type && location.Label == label) addresses.push_back(location.Address);
    std::ranges::sort(addresses);
    return addresses;
}

std::vector<std::string> AssetCatalog::GatherBundleAddresses(std::type_index type,
                                                             const std::string& bundleKey,
                                                             const std::string& bundleFolder) const {
    auto addresses = CollectResourcesByLabel(type, bundleFolder);
    const std::string folder = bundleKey + "/" + bundleFolder + "/";
    std::erase_if(addresses, [&](const std::string& address) { return !address.starts_with(folder); });
    return addresses;
}

Kiln::Task<AssetHandle> AssetCatalog::LoadAsync(std::type_index type, std::string address) {
    co_await Kiln::Frames(1);
    const auto* location = CollectResourceLocation(type, {.Address = address});
    if (!location) co_return nullptr;
    AssetHandle handle;
    Kiln::RunSafely("loading " + address, [&] {
        if (auto asset = location->Make()) handle = std::make_shared<const AssetHold>(std::move(asset));
    });
    co_return handle;
}

} // namespace Quorvel
