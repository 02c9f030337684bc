#pragma once

#include "Kiln/objects/Ref.h"
#include "Kiln/tasks/Task.h"
#include "ORBSDK.ContentManagement/catalog/AddressLabelPair.h"

#include <functional>
#include <memory>
#include <string>
#include <typeindex>
#include <vector>

namespace Quorvel {

// A hold on a loaded asset, which stays in memory as long as there is one.
struct AssetHold {
    std::shared_ptr<Kiln::Mortal> Asset;
};
using AssetHandle = std::shared_ptr<const AssetHold>;

// An asset that can be loaded while the game runs.
struct ResourceLocation {
    std::string Address;
    std::string Label;
    std::type_index Type;
    std::function<std::shared_ptr<Kiln::Mortal>()> Make; // shares the asset that others have
};

// All that can be loaded, by address and label. Whatever others ask for is looked up here, so that no text
// from outside ever becomes the path of a file.
class AssetCatalog {
public:
    template <class T>
    void Add(std::string address, std::string label, std::function<std::shared_ptr<T>()> make) {
        Add({std::move(address), std::move(label), typeid(T), std::move(make)});
    }
    void Add(ResourceLocation location);

    // The first asset that has what the pair names. Null when there is none, and for an empty pair.
    const ResourceLocation* CollectResourceLocation(std::type_index type, const AddressLabelPair& pair) const;
    // Looks on under the default label, and then by the address alone.
    const ResourceLocation* CollectResourceLocationWithFallback(std::type_index type,
                                                                AddressLabelPair pair) const;

    // The addresses of all assets with the label, sorted.
    std::vector<std::string> CollectResourcesByLabel(std::type_index type, const std::string& label) const;
    // Those in one folder of a bundle, "KEY/FOLDER/".
    std::vector<std::string> GatherBundleAddresses(std::type_index type, const std::string& bundleKey,
                                                   const std::string& bundleFolder) const;

    // Each load gives a handle of its own; they share the asset. Null when it is unknown or can't be made,
    // which is logged.
    Kiln::Task<AssetHandle> LoadAsync(std::type_index type, std::string address);

private:
    std::vector<ResourceLocation> _locations;
};

} // namespace Quorvel
