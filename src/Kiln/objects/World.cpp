/*
 * Drives scene objects and their components through their lives. Objects hang below one of two
 * hidden roots, _scene or _kept, and flags record which hooks have run. Activate and Deactivate
 * reach the hooks through Create, Enable and Disable. Enabling a component enters it in the
 * per-frame lists it uses and queues it for OnStart; StartNew drains that queue, and the per-frame
 * calls skip whatever hasn't started. Destroy only queues an object, and FinishDestroying ends it
 * through DestroyNow. Hooks may call back into the world, so flags change before a hook runs, and
 * lists are copied or walked by index.
 */
#include "Kiln/objects/World.h"

#include "Kiln/base/Log.h"
#include "Kiln/container/Container.h"
#include "Kiln/engine/Redraw.h"
#include "Kiln/objects/CopyTree.h"

#include <algorithm>
#include <utility>

namespace Kiln {

namespace {

// Calls one of a component's functions. An error is logged, and the frame goes on.
void CallHook(Component& component, void (Component::*hook)(), const char* name) {
    try {
        (component.*hook)();
    } catch (...) {
        LogError(component.Info().name + "." + name + " on " + component.Object().Path(),
                 std::current_exception());
    }
}

} // namespace

void World::CallList::Remove(Component& component) {
    const auto found = std::ranges::find(_components, &component);
    if (found == _components.end()) return;
    if (_running)
        *found = nullptr; // keeps the indexes of the others for the loop in Run
    else
        _components.erase(found);
}

void World::CallList::Run(void (Component::*function)(), const char* name) {
    _running = true;
    // The count is fixed before the loop, so a component added by a hook is first called in the
    // next run. If a in [a, b, c] disables b and enables it again, the list becomes [a, null, c,
    // b]: c is still called now, b isn't.
    const std::size_t count = _components.size();
    for (std::size_t i = 0; i < count; ++i) {
        Component* component = _components[i];
        if (component && component->_started) CallHook(*component, function, name);
    }
    _running = false;
    std::erase(_components, nullptr);
}

World::World() : _scene(std::make_shared<SceneObject>("")), _kept(std::make_shared<SceneObject>("")) {
    for (auto* root : {_scene.get(), _kept.get()}) {
        root->_world = this;
        root->_isWorldRoot = true;
        root->_wasActive = true;
    }
}

World::~World() {
    ClearScene();
    ClearKept();
}

SceneObject& World::Make(std::string name, SceneObject* parent) {
    const auto object = std::make_shared<SceneObject>(std::move(name));
    (parent ? parent : _scene.get())->AddChild(object);
    Join(*object);
    return *object;
}

SceneObject& World::Copy(const SceneObject& original, const std::shared_ptr<Container>& container,
                         SceneObject* parent) {
    const auto copy = CopyTree(original, original.Name() + "(Clone)");
    copy->_asleep = true; // no OnCreated before all components are injected
    if (container) copy->Inject(container);
    copy->_asleep = false;
    (parent ? parent : _scene.get())->AddChild(copy);
    Join(*copy);
    return *copy;
}

SceneObject* World::Find(std::string_view path) const {
    const auto slash = path.find('/');
    for (const auto* root : {_scene.get(), _kept.get()}) {
        // For "Menu/Panel/Title", this looks for "Menu" anywhere below the root, then FindChild
        // gets "Panel/Title". Without a slash, the whole path is the name. If the rest of the path
        // is missing below the match, the search goes on in the other root.
        SceneObject* found = root->FindDescendant(path.substr(0, slash));
        if (found && slash != std::string_view::npos) found = found->FindChild(path.substr(slash + 1));
        if (found) return found;
    }
    return nullptr;
}

Component* World::FindComponent(const ClassInfo& type) const {
    for (const auto* root : {_scene.get(), _kept.get()})
        for (auto* component : root->GetAllInChildren<Component>())
            if (component->Info().Is(type)) return component;
    return nullptr;
}

void World::AddAsleep(const std::shared_ptr<SceneObject>& root) {
    _scene->AddChild(root);
    root->_asleep = true;
    _asleep.push_back(root);
    // Functions such as KeepAcrossScenes need the world already, but nothing is activated yet.
    for (const auto& object : root->WithAllBelow())
        object->_world = this;
}

void World::WakeUp() {
    // All roots are woken before any is activated, so hooks in one root don't meet another that is
    // still asleep.
    for (const auto& root : std::exchange(_asleep, {}))
        root->_asleep = false;
    Activate(*_kept); // KeepAcrossScenes may have moved objects here
    Activate(*_scene);
}

void World::Clear(SceneObject& top) {
    // Objects may make others while they are destroyed: those are destroyed too.
    const auto isEnding = [](const auto& root) { return root->_ending; };
    for (;;) {
        // The search starts afresh each time, because DestroyNow changes the children. Those
        // already ending are passed over, or a call from within their own hooks would never
        // return.
        const auto next = std::ranges::find(top._children, false, isEnding);
        if (next == top._children.end()) return;
        DestroyNow(**next);
    }
}

void World::Join(SceneObject& object) {
    // The whole tree knows its world before UpdateActivity can run the first hook.
    for (const auto& each : object.WithAllBelow())
        each->_world = this;
    UpdateActivity(object);
}

void World::UpdateActivity(SceneObject& object) {
    if (object.IsAsleep()) return;
    object.IsActive() ? Activate(object) : Deactivate(object);
}

void World::WakeUp(Component& component) {
    const SceneObject& object = component.Object();
    if (object.IsAsleep() || !object.IsActive()) return;
    // OnCreated may disable the component or deactivate its object, so both are checked again
    // below.
    Create(component);
    // If the object is still being activated, Activate enables the component later, with the others.
    if (component._created && component._enabled && object._wasActive && object.IsActive()) Enable(component);
}

void World::Create(Component& component) {
    // The flag is set before the call: OnCreated isn't repeated, even if it throws or leads back
    // here. A broken component never gets the flag, so it is never enabled either.
    if (component._broken || std::exchange(component._created, true)) return;
    CallHook(component, &Component::OnCreated, "OnCreated");
}

// Works in two passes, so that OnCreated has run throughout the active tree before the first
// OnEnabled. Objects that were active before pass through unharmed, since Create and Enable do
// nothing the second time.
void World::Activate(SceneObject& object) {
    // The active objects, parents before children.
    std::vector<std::shared_ptr<SceneObject>> awake;
    const auto collect = [&](const auto& self, SceneObject& each) -> void {
        if (!each._activeSelf) return;
        awake.push_back(each.shared_from_this());
        for (const auto& child : each._children)
            self(self, *child);
    };
    collect(collect, object);

    // Any of these calls may deactivate or destroy other objects, so each is checked again.
    for (const auto& each : awake)
        for (const auto& component : std::vector(each->_components))
            if (each->IsActive()) Create(*component);
    for (const auto& each : awake) {
        if (!each->IsActive()) continue;
        // Set before the components are enabled: one that a hook adds now is missing from the
        // copied list below, but WakeUp sees this flag and enables it at once.
        const bool isNew = !std::exchange(each->_wasActive, true);
        for (const auto& component : std::vector(each->_components))
            if (component->_created && component->_enabled && each->IsActive()) Enable(*component);
        if (isNew && each->_lifeStreams && each->_wasActive) each->_lifeStreams->enabled.Publish(true);
    }
}

void World::Deactivate(SceneObject& object) {
    for (const auto& each : object.WithAllBelow()) {
        // Any of these calls may activate objects again: those are left out.
        if (each->IsActive()) continue;
        // Only an object that really was active publishes below, and only if no hook has activated
        // it again meanwhile.
        const bool isNew = std::exchange(each->_wasActive, false);
        for (const auto& component : std::vector(each->_components))
            if (!each->IsActive()) Disable(*component);
        if (isNew && each->_lifeStreams && !each->_wasActive) each->_lifeStreams->disabled.Publish(true);
    }
}

void World::Enable(Component& component) {
    if (std::exchange(component._active, true)) return;
    // The lists are joined before OnEnabled, so a hook that disables the component again finds it
    // there to remove.
    if (component.Info().hasFrame) _frameCalls.Add(component);
    if (component.Info().hasLateFrame) _lateCalls.Add(component);
    // The second flag keeps a component that is enabled, disabled and enabled again before
    // StartNew from being queued twice.
    if (!component._started && !std::exchange(component._waitsForStart, true))
        _toStart.push_back(component.shared_from_this());
    CallHook(component, &Component::OnEnabled, "OnEnabled");
}

void World::Disable(Component& component) {
    if (!std::exchange(component._active, false)) return;
    if (component.Info().hasFrame) _frameCalls.Remove(component);
    if (component.Info().hasLateFrame) _lateCalls.Remove(component);
    CallHook(component, &Component::OnDisabled, "OnDisabled");
}

void World::StartNew() {
    // These calls may add components, which the loop then starts too.
    for (std::size_t i = 0; i < _toStart.size(); ++i) {
        // A copy of the pointer, because OnStart may add to the vector and move its elements.
        const auto component = _toStart[i];
        component->_waitsForStart = false;
        // A component that is disabled by now leaves the queue. Its waiting flag is already
        // cleared, so the next Enable queues it again.
        if (!component->_active || component->_started) continue;
        component->_started = true;
        CallHook(*component, &Component::OnStart, "OnStart");
    }
    _toStart.clear();
}

void World::RunFrame() { _frameCalls.Run(&Component::OnFrame, "OnFrame"); }

void World::RunLateFrame() { _lateCalls.Run(&Component::OnLateFrame, "OnLateFrame"); }

void World::Destroy(SceneObject& object) {
    if (std::exchange(object._destroying, true)) return;
    _toDestroy.push_back(object.shared_from_this());
}

void World::FinishDestroying() {
    // Objects that hooks pass to Destroy meanwhile are appended and handled in the same loop. The
    // copied pointer keeps the object alive if the vector grows.
    for (std::size_t i = 0; i < _toDestroy.size(); ++i)
        DestroyNow(*std::shared_ptr(_toDestroy[i]));
    _toDestroy.clear();
    const auto dead = std::exchange(_dead, {}); // freed here, where none of their functions is running
}

void World::DestroyNow(SceneObject& object) {
    // Both flags are set before any hook runs, so destroying the same object again from a hook has
    // no effect.
    if (std::exchange(object._ending, true)) return;
    object._destroying = true;
    Deactivate(object);

    // Collected after Deactivate, so that objects added below by OnDisabled are included.
    const auto all = object.WithAllBelow();
    for (const auto& each : all)
        each->_ending = true;
    for (const auto& each : all) {
        for (const auto& component : std::vector(each->_components))
            if (std::exchange(component->_created, false))
                CallHook(*component, &Component::OnDestroyed, "OnDestroyed");
        if (each->_lifeStreams) each->_lifeStreams->destroyed.Publish(true);
    }
    // Subscriptions end only after the whole tree has published, so objects in it can still hear
    // of each other's destruction.
    for (const auto& each : all)
        each->_subscriptions.End();
    for (const auto& each : all) {
        for (const auto& component : each->_components)
            component->MarkDestroyed();
        each->MarkDestroyed();
    }
    for (const auto& each : all) {
        // Detaches the top object, and any that was moved elsewhere during these calls.
        if (!each->_parent || each->_parent->IsDestroyed()) continue;
        std::erase(each->_parent->_children, each);
        each->_parent = nullptr;
    }
    // Callers further up may still be using these objects, so they stay allocated until
    // FinishDestroying.
    _dead.insert(_dead.end(), all.begin(), all.end());
    AskForRedraw();
}

void World::Keep(SceneObject& object) {
    _kept->AddChild(object.shared_from_this());
    UpdateActivity(object); // its old parent may have been inactive
}

} // namespace Kiln
