/*
 * Joins a component to its object and world: switching it on or off goes through the world, while
 * subscriptions and routines are handed to the object.
 */
#include "Kiln/objects/Component.h"

#include "Kiln/objects/World.h"
#include "Kiln/tasks/Routine.h"

namespace Kiln {

bool Component::IsActive() const { return _enabled && _object->IsActive(); }

void Component::SetEnabled(bool enabled) {
    if (_enabled == enabled) return;
    _enabled = enabled;
    World* world = _object->_world;
    // Before creation only the flag is stored.
    if (!world || !_created) return;
    if (enabled && _object->_wasActive && _object->IsActive()) world->Enable(*this);
    if (!enabled) world->Disable(*this);
}

void Component::Add(Subscription subscription) { _object->Add(std::move(subscription)); }

void Component::Play(Routine routine) { Add(std::move(routine)); }

// A pair destroys its second member first, so this hold on the object is released before the one
// on the container.
std::shared_ptr<const void> Component::KeepAlive() const {
    // Keeps the object with its components, and the container with the services injected into them.
    return std::make_shared<std::pair<std::shared_ptr<Container>, std::shared_ptr<const SceneObject>>>(
        _object->Context(), _object->shared_from_this());
}

} // namespace Kiln
