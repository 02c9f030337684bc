#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::TransformDeepChildExtension {

// Finds a descendant by name: first among the children, then below each child in turn. Null if there is none.
inline Kiln::SceneObject* FindDeepChild(const Kiln::SceneObject& parent, std::string_view name) {
    return parent.FindDescendant(name);
}

} // namespace Quorvel::TransformDeepChildExtension
