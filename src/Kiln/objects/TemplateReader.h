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

// Something that a class lists.
struct NamedMember {
    NamedObject owner;
    const ClassInfo& type; // of the owner
    std::string name;
};

// Resolves what the fields of one object refer to, while its scene or template file is read. The whole tree
// of the file exists by then.
//
// Objects are named by their path: "." is the object itself, "..", "Child/Grandchild", and "/Child" from the
// top of the file: the template's own object, or the roots of a scene. "Path:Class" names a component. Where
// a class is named without a path, the object itself is searched first and then its ancestors; what calls an
// operation or shows a member may also name any service, or a global component of the scene.
class TemplateReader {
public:
    explicit TemplateReader(SceneObject& object) : _object(object) {}

    SceneObject& Object() const { return _object; }

    // Each raises a TemplateError when there is no such thing.
    SceneObject& FindObject(const Node& node) const;
    // The first component there that passes the test; the name of what is looked for is for the message.
    Component& FindComponent(const Node& node, const std::function<bool(Component&)>& fits,
                             const std::string& wanted) const;
    // "Path:Class.Name": whatever the class has of that name.
    NamedMember FindMember(const Node& node) const;
    // "Path:Class.Operation", with "(argument)" after it where it takes a fixed one. Without that it gets the
    // value of whatever calls it, which is of the given type.
    Call ReadCall(const Node& node, const std::type_info& given);
    // Sets a field of an object of that class; see FieldInfo.
    void SetField(const ClassInfo& type, void* object, const std::string& name, const Node& value);

private:
    static const ClassInfo& FindClass(const Node& node, const std::string& name);
    static Component& FindComponentAt(const Node& node, const ClassInfo& type, SceneObject& object);

    SceneObject& _object;
};

} // namespace Kiln
