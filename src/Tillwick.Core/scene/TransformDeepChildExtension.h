#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::TransformDeepChildExtension {

// A descendant by name; the children of each level come before their own children. Null when there is none.
inline Kiln::SceneObject* FindDeepChild(const Kiln::SceneObject& parent, std::string_view name) {
    return parent.FindDescendant(name);
}

} // namespace Quorvel::TransformDeepChildExtension
