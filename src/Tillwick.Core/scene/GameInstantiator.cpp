/*
 * Every overload ends in Copy, which hands the world the template, the container to inject from
 * and an optional parent. The overloads with a position build on each other and move the finished
 * copy. InstantiateWithSubContext passes a new child container instead of its own.
 */
#include "Tillwick.Core/scene/GameInstantiator.h"

#include "Kiln/engine/Engine.h"

namespace Quorvel {

namespace {

Kiln::SceneObject& Copy(const ObjectTemplate& source, Kiln::Container& container,
                        Kiln::SceneObject* parent = nullptr) {
    return Kiln::Engine::Current().world.Copy(source.Get(), container.shared_from_this(), parent);
}

} // namespace

// The result holds a plain reference, so the object's container must outlive it.
GameInstantiator GameInstantiator::Of(const Kiln::SceneObject& object) {
    return GameInstantiator(*object.Context());
}

Kiln::SceneObject& GameInstantiator::Instantiate(const ObjectTemplate& source) const {
    return Copy(source, Container);
}

Kiln::SceneObject& GameInstantiator::Instantiate(const ObjectTemplate& source, Kiln::Vector3 position) const {
    auto& object = Instantiate(source);
    object.transform.SetPosition(position);
    return object;
}

Kiln::SceneObject& GameInstantiator::Instantiate(const ObjectTemplate& source, Kiln::Vector3 position,
                                                 float rotation) const {
    auto& object = Instantiate(source, position);
    object.transform.SetRotation(rotation);
    return object;
}

Kiln::SceneObject& GameInstantiator::Instantiate(const ObjectTemplate& source,
                                                 Kiln::SceneObject& parent) const {
    return Copy(source, Container, &parent);
}

Kiln::SceneObject& GameInstantiator::InstantiateWithSubContext(const ObjectTemplate& source,
                                                               const Bindings& bindings,
                                                               Kiln::SceneObject* parent) const {
    // The bindings must be in the child before Copy, because the copy is injected from it. The
    // caller's own container gets none of them.
    const auto child = Kiln::Container::Make(Container.shared_from_this());
    bindings(*child);
    return Copy(source, *child, parent);
}

} // namespace Quorvel
