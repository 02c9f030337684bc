#pragma once

#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Core/scene/SubContainerContext.h"

#include <utility>

// Makes objects that have their own container, a child of the given one. Scene objects also get a
// SubContainerContext.
namespace Quorvel::DiContainerExt {

inline Kiln::SceneObject& InstantiateWithSubContext(Kiln::Container& container, const ObjectTemplate& source,
                                                    const GameInstantiator::Bindings& bindings) {
    auto& object = GameInstantiator(container).InstantiateWithSubContext(source, bindings);
    object.AddComponent<SubContainerContext>();
    return object;
}

// Copies the template, and binds the object that the copy shows: a reference or a shared pointer.
template <class Context>
Kiln::SceneObject& InstantiateWithObjectContext(Kiln::Container& container, const ObjectTemplate& source,
                                                Context&& context) {
    Kiln::SceneObject& object =
        GameInstantiator(container).InstantiateWithObjectContext(source, std::forward<Context>(context));
    object.AddComponent<SubContainerContext>();
    return object;
}

// The same for a plain object instead of a scene object.
template <class T>
std::shared_ptr<T> InstantiateWithSubContext(Kiln::Container& container,
                                             const GameInstantiator::Bindings& bindings) {
    const auto child = Kiln::Container::Make(container.shared_from_this());
    bindings(*child);
    // The object may use what its container holds, so it keeps the container and is freed first.
    const auto both = std::make_shared<std::pair<std::shared_ptr<Kiln::Container>, std::shared_ptr<T>>>(
        child, child->Create<T>());
    return std::shared_ptr<T>(both, both->second.get());
}

} // namespace Quorvel::DiContainerExt
