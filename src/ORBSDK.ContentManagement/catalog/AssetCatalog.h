#pragma once

#include "Kiln/objects/Ref.h"
#include "Kiln/tasks/Task.h"

#include <functional>
#include <memory>
#include <string>
#include <typeindex>
#include <vector>

namespace Quorvel {

// Downloads the files of the asset at this address.
using AssetFetch = std::function<Kiln::Task<>(std::string address)>;

// An asset that can be loaded while the game runs.
struct ResourceLocation {
    std::string Address;
    std::string Label;
    std::type_index Type;
    std::function<std::shared_ptr<Kiln::Destroyable>()> Make; // returns the same asset while it is in use
    AssetFetch Fetch;                                         // empty if the asset comes with the game
};

// All assets that can be loaded. Every request is looked up here, so that no text from outside ever becomes
// the path of a file.
class AssetCatalog {
public:
    template <class T>
    void Add(std::string address, std::string label, std::function<std::shared_ptr<T>()> make,
             AssetFetch fetch = nullptr) {
        Add({std::move(address), std::move(label), typeid(T), std::move(make), std::move(fetch)});
    }
    void Add(ResourceLocation location);

    const std::vector<ResourceLocation>& Locations() const { return _locations; }

private:
    std::vector<ResourceLocation> _locations;
};

} // namespace Quorvel
