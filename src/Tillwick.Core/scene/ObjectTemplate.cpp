/*
 * Resolves a template to its original object, by path through the engine's templates or through a
 * weak reference.
 */
#include "Tillwick.Core/scene/ObjectTemplate.h"

#include "Kiln/engine/Engine.h"

namespace Quorvel {

ObjectTemplate::ObjectTemplate(const Kiln::SceneObject& object) : _object(object.weak_from_this()) {}

ObjectTemplate ObjectTemplate::FromText(const std::string& path) {
    if (!Kiln::Engine::Current().templates.Has(path))
        throw Kiln::KeyError("There is no template \"" + path + "\".");
    return path;
}

// A path wins over an object. An unset template fails like a destroyed object, with an empty path
// in the message.
const Kiln::SceneObject& ObjectTemplate::Get() const {
    const auto object = _object.lock();
    const auto* found = _path.empty() ? object.get() : Kiln::Engine::Current().templates.Find(_path);
    if (!found) throw Kiln::KeyError("Trying to instantiate: " + _path + ", but it was not found.");
    return *found;
}

} // namespace Quorvel
