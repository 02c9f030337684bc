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
class SceneObject final : public Mortal, public std::enable_shared_from_this<SceneObject> {
public:
    // An object in no scene. Scenes and templates make theirs; code makes them with World::Make.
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
    // Moves it to the end of the new parent's children, or to the roots of the scene.
    void SetParent(SceneObject* parent, bool keepWorldPlacement = true);
    const std::vector<std::shared_ptr<SceneObject>>& Children() const { return _children; }
    // Puts an object here that is in no scene, or moves one as it is. Living objects move by SetParent.
    void AddChild(const std::shared_ptr<SceneObject>& child);
    std::size_t SiblingIndex() const;
    void SetSiblingIndex(std::size_t index);
    bool IsBelow(const SceneObject& ancestor) const;

    // A child by path: "Name", "Name/Name", "..", inactive ones too. Null when there is none.
    SceneObject* FindChild(std::string_view path) const;
    // A descendant by name, the children of each level before their own children.
    SceneObject* FindDescendant(std::string_view name) const;

    // Adds a component. On an active object it is injected, created and enabled before this returns.
    template <class T> T& AddComponent();
    Component& AddComponent(const ClassInfo& type);
    const std::vector<std::shared_ptr<Component>>& Components() const { return _components; }

    // The first component that is a T, or has that interface; inactive objects count. Null when none is.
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
    // The same objects, kept in memory while they are worked on.
    std::vector<std::shared_ptr<SceneObject>> WithAllBelow();

    // Destroys it with everything below at the end of the frame; until then it is still there.
    void Destroy();
    void Destroy(double afterSeconds);
    void DestroyNow();
    // Keeps it when the next scene replaces this one.
    void KeepAcrossScenes();

    // The subscription ends when the object is destroyed, even if it was never active.
    void Add(Subscription subscription) { _subscriptions.Add(std::move(subscription)); }

    // What happens to the object itself.
    Stream<bool> WhenEnabled() { return Notices().enabled; }
    Stream<bool> WhenDisabled() { return Notices().disabled; }
    Stream<bool> WhenDestroyed() { return Notices().destroyed; }

    // The container that its components are injected from: its own, or that of the nearest object above.
    std::shared_ptr<Container> Context() const;
    // Injects all components here and below, also on inactive objects.
    void Inject(const std::shared_ptr<Container>& container);

private:
    friend class World;
    friend class Component;

    // Made when somebody first asks: most objects have no such subscribers.
    struct LifeNotices {
        Subject<bool> enabled;
        Subject<bool> disabled;
        Subject<bool> destroyed;
    };
    LifeNotices& Notices();
    // Whether it belongs to a scene or copy that is still being made.
    bool IsAsleep() const;
    // An error is logged, and the component never comes to life: it lacks what it works with.
    void InjectInto(Component& component, Container& container) const;

    std::string _name;
    SceneObject* _parent = nullptr;
    World* _world = nullptr; // null in templates, where nothing lives
    std::vector<std::shared_ptr<SceneObject>> _children;
    std::vector<std::shared_ptr<Component>> _components;
    std::shared_ptr<Container> _context;
    Subscriptions _subscriptions;
    std::unique_ptr<LifeNotices> _notices;
    bool _activeSelf = true;
    bool _wasActive = false;  // as its components know it
    bool _asleep = false;     // the top of a scene or copy that is still being made
    bool _destroying = false; // at the end of the frame
    bool _ending = false;     // now: nothing wakes it up again
    bool _isWorldRoot = false;
};

template <class T> T* Component::Get() const { return _object->Get<T>(); }

} // namespace Kiln

#include "Kiln/objects/ClassInfo.h" // IWYU pragma: export
#include "Kiln/objects/Need.h"      // IWYU pragma: export

namespace Kiln {

template <class T> T& SceneObject::AddComponent() { return static_cast<T&>(AddComponent(ClassOf<T>())); }

} // namespace Kiln
