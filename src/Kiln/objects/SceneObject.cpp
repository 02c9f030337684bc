/*
 * Keeps the tree of scene objects and injects services into their components. A parent owns its
 * children by shared_ptr, and each child has a bare pointer back, so _children and _parent must
 * change together. AddChild does only this linking; SetParent adds the checks, the placement and
 * the entry into a world. An object may exist without a world, and then waking, activity and
 * destruction, which the World handles, are skipped. Injection runs down the tree and reaches each
 * component once.
 */
#include "Kiln/objects/SceneObject.h"

#include "Kiln/base/Log.h"
#include "Kiln/container/Container.h"
#include "Kiln/engine/Redraw.h"
#include "Kiln/objects/World.h"

#include <algorithm>
#include <utility>

namespace Kiln {

SceneObject::SceneObject(std::string name) : transform(*this), _name(std::move(name)) {}

// A child may live on if someone else holds a shared_ptr to it, and its pointer to the parent
// would then dangle.
SceneObject::~SceneObject() {
    for (const auto& child : _children)
        child->_parent = nullptr;
}

std::string SceneObject::Path() const { return Parent() ? Parent()->Path() + "/" + _name : _name; }

SceneObject* SceneObject::Parent() const {
    // Hides the World's own object that holds the roots of the scene.
    return _parent && _parent->_isWorldRoot ? nullptr : _parent;
}

// Climbs until an object is switched off, is ending or has no parent. Only a climb that gets to
// the world's root means active, so a tree outside any world is inactive.
bool SceneObject::IsActive() const {
    const SceneObject* object = this;
    while (object->_activeSelf && !object->_ending && object->_parent)
        object = object->_parent;
    return object->_isWorldRoot;
}

bool SceneObject::IsAsleep() const {
    for (const SceneObject* object = this; object; object = object->_parent)
        if (object->_asleep) return true;
    return false;
}

void SceneObject::SetActive(bool active) {
    if (_activeSelf == active) return;
    _activeSelf = active;
    AskForRedraw();
    if (_world) _world->UpdateActivity(*this);
}

void SceneObject::AddChild(const std::shared_ptr<SceneObject>& child) {
    if (child->IsDestroyed()) return; // a destroyed object must not come back
    const auto self = child;          // copied: the old parent may have the only shared_ptr
    // With the same parent again, the child moves to the end of the list.
    if (child->_parent) std::erase(child->_parent->_children, self);
    _children.push_back(self);
    self->_parent = this;
    self->transform.ParentChanged();
    AskForRedraw();
}

void SceneObject::SetParent(SceneObject* parent, bool keepWorldPlacement) {
    // Null asks for a place at the top of the scene. Parent() is null both for an object already
    // there and for one without any parent; _parent tells them apart, and only the first has
    // nothing to do.
    if (parent == Parent() && _parent) return;
    if (parent && (parent == this || parent->IsBelow(*this)))
        throw ArgumentError(_name + " can't be moved below itself.");
    // The given parent, or else the root of the object's own world. An object without a world
    // can't become a root this way.
    SceneObject* newParent = parent ? parent : _world ? _world->_scene.get() : nullptr;
    if (!newParent) throw InvalidOperationError(_name + " is in no scene.");

    // Read before the move, because afterwards they would be worked out from the new parent.
    const Vector3 position = transform.Position();
    const float rotation = transform.Rotation();
    newParent->AddChild(shared_from_this());
    if (keepWorldPlacement) {
        transform.SetPosition(position);
        transform.SetRotation(rotation);
    }
    if (newParent->_world) newParent->_world->Join(*this);
}

std::size_t SceneObject::SiblingIndex() const {
    if (!_parent) return 0;
    const auto& siblings = _parent->_children;
    const auto found = std::ranges::find_if(siblings, [&](const auto& each) { return each.get() == this; });
    return static_cast<std::size_t>(found - siblings.begin());
}

void SceneObject::SetSiblingIndex(std::size_t index) {
    if (!_parent) return;
    auto& siblings = _parent->_children;
    const auto from = siblings.begin() + static_cast<std::ptrdiff_t>(SiblingIndex());
    // An index that is too large means the last place. The list holds at least this object, so
    // size() - 1 can't wrap round.
    const auto to = siblings.begin() + static_cast<std::ptrdiff_t>(std::min(index, siblings.size() - 1));
    // Shifts the siblings in between by one place. In A B C D, moving A to 2 gives B C A D, and
    // moving D to 1 gives A D B C.
    if (from < to) std::rotate(from, from + 1, to + 1);
    if (to < from) std::rotate(to, from, from + 1);
    AskForRedraw();
}

bool SceneObject::IsBelow(const SceneObject& ancestor) const {
    for (const SceneObject* object = _parent; object; object = object->_parent)
        if (object == &ancestor) return true;
    return false;
}

// Takes one step of the path and leaves the rest to the object found. The first child with a
// matching name is final: if "a/b" fails below it, a second child named "a" isn't tried.
SceneObject* SceneObject::FindChild(std::string_view path) const {
    const auto slash = path.find('/');
    const auto first = path.substr(0, slash);
    SceneObject* found = nullptr;
    if (first == "..") {
        found = Parent();
    } else {
        for (const auto& child : _children)
            if (child->_name == first) {
                found = child.get();
                break;
            }
    }
    return found && slash != std::string_view::npos ? found->FindChild(path.substr(slash + 1)) : found;
}

// Looks at the direct children first, then searches below each child in turn, so a near match wins
// over a deeper one in an earlier branch.
SceneObject* SceneObject::FindDescendant(std::string_view name) const {
    if (auto* child = FindChild(name)) return child;
    for (const auto& child : _children)
        if (auto* found = child->FindDescendant(name)) return found;
    return nullptr;
}

Component& SceneObject::AddComponent(const ClassInfo& type) {
    if (!type.create) throw ArgumentError(type.name + " can't be put on an object.");
    const auto component = type.create();
    // Object and class are set before the injection and the waking below, which may already need
    // them.
    component->_object = this;
    component->_info = &type;
    _components.push_back(component);
    // If the object has been injected, a new component is too, from the same container.
    if (const auto container = Context()) InjectInto(*component, *container);
    if (_world) _world->WakeUp(*component);
    return *component;
}

// The nearest container on the way up, starting with the object's own; null if none has been
// injected.
std::shared_ptr<Container> SceneObject::Context() const {
    return _context || !_parent ? _context : _parent->Context();
}

void SceneObject::InjectInto(Component& component, Container& container) const {
    // Marked before the work starts, so a nested or later injection skips this component, even if
    // this one fails.
    if (std::exchange(component._injected, true)) return;
    try {
        for (const auto& meet : std::exchange(component._needs, {}))
            meet(container);
        component.Info().Inject(component, container);
    } catch (...) {
        // The error stops here, so one faulty component doesn't keep the others from being
        // injected.
        component._broken = true;
        LogError("the injection of " + component.Info().name + " on " + Path(), std::current_exception());
    }
}

void SceneObject::Inject(const std::shared_ptr<Container>& container) {
    // A copy that a component made during the injection keeps its own container.
    if (!_context) _context = container;
    // Goes through copies of the lists, because an injection may add components or children and so
    // invalidate the iterators. A component added meanwhile is injected by AddComponent, which
    // finds the _context set above.
    const auto components = _components;
    for (const auto& component : components)
        InjectInto(*component, *container);
    const auto children = _children;
    for (const auto& child : children)
        child->Inject(container);
}

// The shared pointers keep the objects alive while the caller changes or destroys parts of the
// tree.
std::vector<std::shared_ptr<SceneObject>> SceneObject::WithAllBelow() {
    std::vector<std::shared_ptr<SceneObject>> all;
    ForEachBelow(
        [&](const SceneObject& each) { all.push_back(const_cast<SceneObject&>(each).shared_from_this()); });
    return all;
}

void SceneObject::Destroy() {
    if (_world) _world->Destroy(*this);
}

void SceneObject::Destroy(double afterSeconds) {
    // The callback holds a bare this, so the subscription given to Add must not outlive the
    // object.
    Add(MainThread().After(afterSeconds, [this] { Destroy(); }));
}

void SceneObject::DestroyNow() {
    if (_world) _world->DestroyNow(*this);
}

void SceneObject::KeepAcrossScenes() {
    if (_world) _world->Keep(*this);
}

SceneObject::LifeStreams& SceneObject::Streams() {
    // Made on first use, so an object whose streams nobody asks for holds only a null pointer.
    if (!_lifeStreams) _lifeStreams = std::make_unique<LifeStreams>();
    return *_lifeStreams;
}

} // namespace Kiln
