#pragma once

#include "Kiln/objects/SceneObject.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Kiln {

// Owns all living scene objects. Calls the functions of their components in the order that Component lists.
class World {
public:
    World();
    ~World();
    World(const World&) = delete;
    World& operator=(const World&) = delete;

    // A new, empty object. Without a parent it is a root of the scene.
    SceneObject& Make(std::string name, SceneObject* parent = nullptr);
    // Copies a template or a living object with everything below it: its settings, not its subscribers.
    // References inside the original point inside the copy. The copy is injected from the container, then
    // created and enabled. OnStart comes later.
    SceneObject& Copy(const SceneObject& original, const std::shared_ptr<Container>& container,
                      SceneObject* parent = nullptr);

    // Finds an object by name, or by a path that begins at any object, even if inactive. Null if missing.
    SceneObject* Find(std::string_view path) const;
    // The first active component of that type or interface, or null.
    template <class T> T* FindComponent() const {
        for (const auto* root : {_scene.get(), _kept.get()})
            for (T* found : root->GetAllInChildren<T>())
                if (dynamic_cast<Component*>(found)->IsActive()) return found;
        return nullptr;
    }
    // The same for a class that is known only at run time, but inactive components count too.
    Component* FindComponent(const ClassInfo& type) const;
    const std::vector<std::shared_ptr<SceneObject>>& Roots() const { return _scene->Children(); }
    const std::vector<std::shared_ptr<SceneObject>>& KeptRoots() const { return _kept->Children(); }

    // AddAsleep adds the roots of a new scene, and WakeUp activates them all together.
    void AddAsleep(const std::shared_ptr<SceneObject>& root);
    void WakeUp();
    // ClearKept destroys the objects that are kept across scenes, ClearScene all others.
    void ClearScene() { Clear(*_scene); }
    void ClearKept() { Clear(*_kept); }

    // The phases of a frame.
    void StartNew();
    void RunFrame();
    void RunLateFrame();
    void FinishDestroying();

private:
    friend class SceneObject;
    friend class Component;

    // Components that are called in every frame. The list may change while Run calls them.
    class CallList {
    public:
        void Add(Component& component) { _components.push_back(&component); }
        void Remove(Component& component);
        void Run(void (Component::*function)(), const char* name);

    private:
        std::vector<Component*> _components;
        bool _running = false;
    };

    void Clear(SceneObject& root);
    void Join(SceneObject& object);
    // Creates and enables a component that was added to an active object.
    void WakeUp(Component& component);
    void Create(Component& component);
    void UpdateActivity(SceneObject& object);
    void Activate(SceneObject& object);
    void Deactivate(SceneObject& object);
    void Enable(Component& component);
    void Disable(Component& component);
    void Destroy(SceneObject& object);
    void DestroyNow(SceneObject& object);
    void Keep(SceneObject& object);

    std::shared_ptr<SceneObject> _scene;
    std::shared_ptr<SceneObject> _kept;
    CallList _frameCalls;
    CallList _lateCalls;
    std::vector<std::shared_ptr<SceneObject>> _asleep; // the roots of a scene that is being loaded
    std::vector<std::shared_ptr<Component>> _toStart;
    std::vector<std::shared_ptr<SceneObject>> _toDestroy;
    std::vector<std::shared_ptr<SceneObject>> _dead; // freed later: their functions may still be running
};

} // namespace Kiln
