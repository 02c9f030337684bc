#pragma once

#include "Kiln/objects/Component.h"
#include "Kiln/objects/Transform.h"
#include "Kiln/streams/Property.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Kiln {

class Container;
class World;

// An object of the scene: a name, a place, children in order, and components that make it what it is.
class SceneObject final : public Destroyable, public std::enable_shared_from_this<SceneObject> {
public:
    // Makes an object outside of any scene. To add one to the scene, use World::Make.
    explicit SceneObject(std::string name);
    ~SceneObject();

    // Its place in its parent.
    Transform transform;

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    // The names from the root down, joined with "/".
    std::string Path() const;

    bool IsSetActive() const { return _activeSelf; }
    bool IsActive() const;
    void SetActive(bool active);

    // Null for the roots of the scene.
    SceneObject* Parent() const;
    // Moves the object to the end of the new parent's children. Null makes it a root of the scene.
    void SetParent(SceneObject* parent, bool keepWorldPlacement = true);
    const std::vector<std::shared_ptr<SceneObject>>& Children() const { return _children; }
    // Only links the child and keeps its local placement. In a scene, use SetParent, which activates it too.
    void AddChild(const std::shared_ptr<SceneObject>& child);
    std::size_t SiblingIndex() const;
    void SetSiblingIndex(std::size_t index);
    bool IsBelow(const SceneObject& ancestor) const;

    // Finds a child by path, such as "Name", "Name/Name" or "..", even if inactive. Null if there is none.
    SceneObject* FindChild(std::string_view path) const;
    // Finds a descendant by name: first among the children, then below each child in turn.
    SceneObject* FindDescendant(std::string_view name) const;

    // Adds a component. On an active object it is injected, created and enabled before this returns.
    template <class T> T& AddComponent();
    Component& AddComponent(const ClassInfo& type);
    const std::vector<std::shared_ptr<Component>>& Components() const { return _components; }

    // The first component of the type or interface T, even on an inactive object. Null if there is none.
    template <class T> T* Get() const {
        for (const auto& component : _components)
            if (auto* found = dynamic_cast<T*>(component.get())) return found;
        return nullptr;
    }
    template <class T> T* GetInParents() const {
        for (const SceneObject* object = this; object; object = object->_parent)
            if (auto* found = object->template Get<T>()) return found;
        return nullptr;
    }
    template <class T> T* GetInChildren() const {
        if (auto* found = Get<T>()) return found;
        for (const auto& child : _children)
            if (auto* found = child->GetInChildren<T>()) return found;
        return nullptr;
    }
    template <class T> std::vector<T*> GetAllInChildren() const {
        std::vector<T*> all;
        ForEachBelow([&](const SceneObject& object) {
            for (const auto& component : object._components)
                if (auto* found = dynamic_cast<T*>(component.get())) all.push_back(found);
        });
        return all;
    }
    // Calls the function with this object and all below, parents before children.
    template <class F> void ForEachBelow(F function) const {
        function(*this);
        const auto children = _children;
        for (const auto& child : children)
            child->ForEachBelow(function);
    }
    // The same objects, in a list that keeps them alive.
    std::vector<std::shared_ptr<SceneObject>> WithAllBelow();

    // Destroys the object and everything below it at the end of the frame.
    void Destroy();
    void Destroy(double afterSeconds);
    void DestroyNow();
    // Keeps the object when the next scene replaces this one.
    void KeepAcrossScenes();

    // The subscription ends when the object is destroyed, even if it was never active.
    void Add(Subscription subscription) { _subscriptions.Add(std::move(subscription)); }

    // Each sends true: when the object becomes active, when it becomes inactive, and when it is destroyed.
    Stream<bool> WhenEnabled() { return Streams().enabled; }
    Stream<bool> WhenDisabled() { return Streams().disabled; }
    Stream<bool> WhenDestroyed() { return Streams().destroyed; }

    // The container that its components are injected from: its own, or that of the nearest object above.
    std::shared_ptr<Container> Context() const;
    // Injects all components here and below, also on inactive objects.
    void Inject(const std::shared_ptr<Container>& container);

private:
    friend class World;
    friend class Component;

    // Made on first use, because most objects have no such subscribers.
    struct LifeStreams {
        Subject<bool> enabled;
        Subject<bool> disabled;
        Subject<bool> destroyed;
    };
    LifeStreams& Streams();
    // Whether it belongs to a scene or copy that is still being made.
    bool IsAsleep() const;
    // Injects a component once. An error is logged, and marks the component as broken.
    void InjectInto(Component& component, Container& container) const;

    std::string _name;
    SceneObject* _parent = nullptr;
    World* _world = nullptr; // null for objects outside the scene, such as templates
    std::vector<std::shared_ptr<SceneObject>> _children;
    std::vector<std::shared_ptr<Component>> _components;
    std::shared_ptr<Container> _context;
    Subscriptions _subscriptions;
    std::unique_ptr<LifeStreams> _lifeStreams;
    bool _activeSelf = true;
    bool _wasActive = false;  // active state at the last OnEnabled or OnDisabled
    bool _asleep = false;     // the top of a scene or copy that is still being made
    bool _destroying = false; // to be destroyed at the end of the frame
    bool _ending = false;     // being destroyed: never active again
    bool _isWorldRoot = false;
};

template <class T> T* Component::Get() const { return _object->Get<T>(); }

} // namespace Kiln

#include "Kiln/objects/ClassInfo.h" // IWYU pragma: export
#include "Kiln/objects/Need.h"      // IWYU pragma: export

namespace Kiln {

template <class T> T& SceneObject::AddComponent() { return static_cast<T&>(AddComponent(ClassOf<T>())); }

} // namespace Kiln
