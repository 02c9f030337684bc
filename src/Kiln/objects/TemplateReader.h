#pragma once

#include "Kiln/objects/Event.h"
#include "Kiln/objects/Node.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Kiln {

class ClassInfo;
class SceneObject;

// A member or operation that a scene file names.
struct NamedMember {
    NamedObject owner;
    const ClassInfo& type; // the owner's class
    std::string name;
};

// Finds what the fields of one object refer to, while its scene or template file is read. All objects of the
// file exist by then.
//
// Objects are named by their path: "." is the object itself, ".." its parent, "Child/Grandchild" a
// descendant, and "/Child" begins at the top of the file: the template's own object, or the roots of a scene.
// "Path:Class" names a component. Calls and bindings may leave out the path: then the class is searched for
// on the object, on its ancestors, and among services and global components.
class TemplateReader {
public:
    explicit TemplateReader(SceneObject& object) : _object(object) {}

    SceneObject& Object() const { return _object; }

    // These raise a TemplateError if nothing is found.
    SceneObject& FindObject(const Node& node) const;
    // The first component at this path that fits. "wanted" describes it in the error message.
    Component& FindComponent(const Node& node, const std::function<bool(Component&)>& fits,
                             const std::string& wanted) const;
    // Reads "Path:Class.Name". Doesn't check whether the class has such a member.
    NamedMember FindMember(const Node& node) const;
    // Reads "Path:Class.Operation(argument)". Without an argument in brackets, the operation gets the
    // caller's value, which has the given type.
    Call ReadCall(const Node& node, const std::type_info& given);
    // Sets a field of an object of this class. FieldInfo explains the pointer.
    void SetField(const ClassInfo& type, void* object, const std::string& name, const Node& value);

private:
    static const ClassInfo& FindClass(const Node& node, const std::string& name);
    static Component& FindComponentAt(const Node& node, const ClassInfo& type, SceneObject& object);

    SceneObject& _object;
};

} // namespace Kiln
