#pragma once

#include "Kiln/container/Container.h"
#include "Kiln/objects/Vector.h"
#include "Tillwick.Core/scene/ObjectTemplate.h"

#include <functional>
#include <memory>

namespace Quorvel {

// Makes scene objects at run time: copies of templates whose components get their services as those of the
// scene do. A new object is a root of the scene; its maker puts it where it belongs.
class GameInstantiator {
public:
    using Bindings = std::function<void(Kiln::Container&)>;

    explicit GameInstantiator(Kiln::Container& container) : Container(container) {}
    // One whose copies get what this object got, such as the item that a popup shows.
    static GameInstantiator Of(const Kiln::SceneObject& object);

    Kiln::SceneObject& Instantiate(const ObjectTemplate& source) const;
    // Places the copy after its creation.
    Kiln::SceneObject& Instantiate(const ObjectTemplate& source, Kiln::Vector3 position) const;
    Kiln::SceneObject& Instantiate(const ObjectTemplate& source, Kiln::Vector3 position,
                                   float rotation) const;

    // Puts the copy there from the beginning: below a hidden object it doesn't come to life before that is
    // shown.
    Kiln::SceneObject& Instantiate(const ObjectTemplate& source, Kiln::SceneObject& parent) const;

    // Gives the copy a container of its own with more in it. It lives as long as the copy.
    Kiln::SceneObject& InstantiateWithSubContext(const ObjectTemplate& source, const Bindings& bindings,
                                                 Kiln::SceneObject* parent = nullptr) const;
    // Gives the copy the one object that it shows. An absent one is not bound.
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
