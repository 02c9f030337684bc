#pragma once

#include <unordered_map>

namespace Kiln {

class Component;
class SceneObject;

// Maps originals to their copies while a tree of objects is copied, so that references inside the original
// point inside the copy.
class CopyMap {
public:
    void Add(const SceneObject& original, SceneObject& copy) { _objects.emplace(&original, &copy); }
    void Add(const Component& original, Component& copy) { _components.emplace(&original, &copy); }

    // The copy, or null if the original is outside the tree.
    SceneObject* Find(const SceneObject* original) const { return FindIn(_objects, original); }
    Component* Find(const Component* original) const { return FindIn(_components, original); }

private:
    template <class Map, class Key> static typename Map::mapped_type FindIn(const Map& map, const Key* key) {
        const auto found = map.find(key);
        return found == map.end() ? nullptr : found->second;
    }

    std::unordered_map<const SceneObject*, SceneObject*> _objects;
    std::unordered_map<const Component*, Component*> _components;
};

} // namespace Kiln
