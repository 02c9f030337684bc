#pragma once

#include "Kiln/container/Container.h"
#include "Kiln/objects/Vector.h"
#include "Tillwick.Core/scene/ObjectTemplate.h"

#include <functional>
#include <memory>

namespace Quorvel {

// Makes scene objects at run time: copies of templates, injected like the objects of the scene. Without a
// parent, a copy is a root of the scene.
class GameInstantiator {
public:
    using Bindings = std::function<void(Kiln::Container&)>;

    explicit GameInstantiator(Kiln::Container& container) : Container(container) {}
    // Returns an instantiator whose copies are injected like this object, for example with the item that a
    // popup shows.
    static GameInstantiator Of(const Kiln::SceneObject& object);

    Kiln::SceneObject& Instantiate(const ObjectTemplate& source) const;
    // Places the copy after its creation.
    Kiln::SceneObject& Instantiate(const ObjectTemplate& source, Kiln::Vector3 position) const;
    Kiln::SceneObject& Instantiate(const ObjectTemplate& source, Kiln::Vector3 position,
                                   float rotation) const;

    // Creates the copy below this parent. If that is hidden, the copy's OnCreated waits until it is shown.
    Kiln::SceneObject& Instantiate(const ObjectTemplate& source, Kiln::SceneObject& parent) const;

    // Gives the copy a child container with these bindings, which lives as long as the copy.
    Kiln::SceneObject& InstantiateWithSubContext(const ObjectTemplate& source, const Bindings& bindings,
                                                 Kiln::SceneObject* parent = nullptr) const;
    // Binds the one object that the copy shows, unless it is null.
    template <class T>
    Kiln::SceneObject& InstantiateWithObjectContext(const ObjectTemplate& source, std::shared_ptr<T> object,
                                                    Kiln::SceneObject* parent = nullptr) const {
        const auto bind = [&](Kiln::Container& container) {
            if (object) container.BindInstance(object);
        };
        return InstantiateWithSubContext(source, bind, parent);
    }
    template <class T>
    Kiln::SceneObject& InstantiateWithObjectContext(const ObjectTemplate& source, T& object,
                                                    Kiln::SceneObject* parent = nullptr) const {
        const auto bind = [&](Kiln::Container& container) { container.BindInstance(object); };
        return InstantiateWithSubContext(source, bind, parent);
    }

    Kiln::Container& Container;
};

} // namespace Quorvel
