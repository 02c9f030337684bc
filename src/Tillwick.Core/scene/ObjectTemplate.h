#pragma once

#include <memory>
#include <string>

namespace Kiln {
class SceneObject;
} // namespace Kiln

namespace Quorvel {

// The original of new scene objects: a template, given by its path, or any other object. Components can have
// fields of this type, which scene files set to a path.
class ObjectTemplate {
public:
    ObjectTemplate() = default;
    ObjectTemplate(std::string path) : _path(std::move(path)) {}
    ObjectTemplate(const char* path) : _path(path) {}
    ObjectTemplate(const Kiln::SceneObject& object);
    // For scene files. Raises an error at once if there is no such template.
    static ObjectTemplate FromText(const std::string& path);

    bool IsSet() const { return !_path.empty() || !_object.expired(); }
    // Raises an error when there is no such template, or when the object is gone.
    const Kiln::SceneObject& Get() const;

private:
    std::string _path;
    std::weak_ptr<const Kiln::SceneObject> _object;
};

} // namespace Quorvel
