#pragma once

#include <memory>
#include <string>

namespace Kiln {
class SceneObject;
} // namespace Kiln

namespace Quorvel {

// What new scene objects are copied from: a template by its path, or any other object. Fields of components
// may have this type; scene files give them the path.
class ObjectTemplate {
public:
    ObjectTemplate() = default;
    ObjectTemplate(std::string path) : _path(std::move(path)) {}
    ObjectTemplate(const char* path) : _path(path) {}
    ObjectTemplate(const Kiln::SceneObject& object);
    // For scene files: a path without a template is an error there and then.
    static ObjectTemplate FromText(const std::string& path);

    bool IsSet() const { return !_path.empty() || !_object.expired(); }
    // Raises an error when there is no such template, or when the object is gone.
    const Kiln::SceneObject& Get() const;

private:
    std::string _path;
    std::weak_ptr<const Kiln::SceneObject> _object;
};

} // namespace Quorvel
