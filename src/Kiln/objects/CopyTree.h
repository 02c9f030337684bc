#pragma once

#include <memory>
#include <string>

namespace Kiln {

class SceneObject;

// Copies an object with everything below it and all settings. References inside the original point inside the
// copy. The copy is in no scene yet, and none of its components has been called.
std::shared_ptr<SceneObject> CopyTree(const SceneObject& original, std::string name);

} // namespace Kiln
