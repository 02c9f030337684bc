#pragma once

#include "Kiln/objects/SceneObject.h"

#include <concepts>
#include <map>
#include <string>
#include <utility>
#include <vector>

namespace Quorvel {

// The object templates of a bundle by their names. They are gone when the bundle is unloaded.
class LoadedBundle {
public:
    using Entries = std::map<std::string, Kiln::Ref<Kiln::SceneObject>>;

    LoadedBundle(std::string key, Entries entries) : _key(std::move(key)), _entries(std::move(entries)) {}

    const std::string& Key() const { return _key; }
    std::vector<std::string> EntryNames() const {
        std::vector<std::string> names;
        for (const auto& [name, _] : _entries)
            names.push_back(name);
        return names;
    }

    // The template, or its component of that type. Null when there is none.
    template <class T = Kiln::SceneObject> const T* TryGet(const std::string& entryName) const {
        const auto found = _entries.find(entryName);
        const auto* object = found == _entries.end() ? nullptr : found->second.Get();
        if constexpr (std::same_as<T, Kiln::SceneObject>) {
            return object;
        } else {
            return object ? object->template Get<T>() : nullptr;
        }
    }

private:
    std::string _key;
    Entries _entries;
};

} // namespace Quorvel
