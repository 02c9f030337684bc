#pragma once

#include <memory>
#include <string>

namespace Kiln {

class SceneObject;

// A copy of an object with everything below it and all settings. References inside the original point inside
// the copy. It is in no scene yet, and nothing of it has been called.
std::shared_ptr<SceneObject> CopyTree(const SceneObject& original, std::string name);

} // namespace Kiln
