/*
 * Turns the texts of a scene or template file, as seen from one object, into objects, components,
 * members and calls, and fills fields. FindMember splits a text into path, class and name and
 * gives the path to FindObject; ReadCall adds an optional argument and returns a Call to run
 * later. A text that can't be resolved ends in node.Fail, which doesn't return, so the code after
 * such a check can use the result.
 */
#include "Kiln/objects/TemplateReader.h"

#include "Kiln/base/Log.h"
#include "Kiln/objects/SceneObject.h"

namespace Kiln {

namespace {

SceneObject& RootOf(SceneObject& object) { return object.Parent() ? RootOf(*object.Parent()) : object; }

Component* ComponentOf(const SceneObject& object, const ClassInfo& type) {
    for (const auto& component : object.Components())
        if (component->Info().Is(type)) return component.get();
    return nullptr;
}

} // namespace

SceneObject& TemplateReader::FindObject(const Node& node) const {
    const std::string& path = node.Text();
    if (path == ".") return _object;
    SceneObject* found = nullptr;
    // "/Door" searches for "Door" from the topmost object. A lone "/" would leave an empty path,
    // so it is answered with that object itself.
    if (path.starts_with("/")) {
        SceneObject& top = RootOf(_object);
        found = path == "/" ? &top : top.FindChild(path.substr(1));
    } else {
        found = _object.FindChild(path);
    }
    if (!found) node.Fail("There is no object \"" + path + "\" from " + _object.Path() + ".");
    return *found;
}

Component& TemplateReader::FindComponent(const Node& node, const std::function<bool(Component&)>& fits,
                                         const std::string& wanted) const {
    const std::string& text = node.Text();
    const auto colon = text.find(':');
    if (colon != std::string::npos) {
        SceneObject& object = FindObject(node.WithText(colon == 0 ? "." : text.substr(0, colon)));
        // With a class given, the first component of that class must fit; later ones aren't tried.
        Component& found = FindComponentAt(node, FindClass(node, text.substr(colon + 1)), object);
        if (!fits(found)) node.Fail(found.Info().name + " isn't derived from " + wanted + ".");
        return found;
    }
    SceneObject& object = FindObject(node);
    for (const auto& component : object.Components())
        if (fits(*component)) return *component;
    node.Fail(object.Path() + " has no " + wanted + ".");
}

const ClassInfo& TemplateReader::FindClass(const Node& node, const std::string& name) {
    if (const auto* type = ClassInfo::Find(name)) return *type;
    node.Fail("There is no class \"" + name + "\".");
}

Component& TemplateReader::FindComponentAt(const Node& node, const ClassInfo& type, SceneObject& object) {
    if (auto* found = ComponentOf(object, type)) return *found;
    node.Fail("There is no " + type.name + " on " + object.Path() + ".");
}

NamedMember TemplateReader::FindMember(const Node& node) const {
    const std::string& text = node.Text();
    const auto colon = text.find(':');
    // In "Door:Panel.Open" the class begins at 5 and the last dot is at 10. In "..:Panel" the last
    // dot is at 1, so it belongs to the path and the text is refused.
    const auto classBegin = colon == std::string::npos ? 0 : colon + 1;
    const auto dot = text.rfind('.');
    if (dot == std::string::npos || dot < classBegin) node.Fail("\"Class.Name\" is expected here.");
    const ClassInfo& type = FindClass(node, text.substr(classBegin, dot - classBegin));
    const std::string name = text.substr(dot + 1);
    if (classBegin > 0) {
        SceneObject& object = FindObject(node.WithText(colon == 0 ? "." : text.substr(0, colon)));
        Component& component = FindComponentAt(node, type, object);
        // Returns the component's own class, not the named one, so that members are looked up in
        // the class it really has.
        return {component, component.Info(), name};
    }
    for (SceneObject* object = &_object; object; object = object->Parent())
        if (auto* component = ComponentOf(*object, type)) return {*component, component->Info(), name};
    // A class with create that isn't global must be found by now. For others, the owner is kept as
    // class and object, and Call::Run looks it up.
    if (type.create && !type.isGlobal)
        node.Fail("There is no " + type.name + " on " + _object.Path() + " or above.");
    return {{type, _object}, type, name};
}

Call TemplateReader::ReadCall(const Node& node, const std::type_info& given) {
    std::string text = node.Text();
    std::optional<std::string> argument;
    const auto bracket = text.find('(');
    // The argument is cut off first, because dots or colons in it would mislead FindMember. In
    // "Panel.Show(5)" the bracket is at 10 of 13 characters, which leaves one for the argument.
    // Empty brackets still count as an argument.
    if (bracket != std::string::npos && text.ends_with(')')) {
        argument = text.substr(bracket + 1, text.size() - bracket - 2);
        text.resize(bracket);
    }
    const auto [target, type, name] = FindMember(node.WithText(text));
    const auto* operation = type.FindOperation(name);
    if (!operation)
        node.Fail(type.name + " has no operation \"" + name +
                  "\". There are: " + type.Names(&ClassInfo::operations) + ".");
    Call call{target, operation, std::nullopt};
    if (argument) {
        if (!operation->argument) node.Fail("\"" + name + "\" takes no argument.");
        call.argument = operation->readArgument(node.WithText(*argument), *this);
    } else if (operation->argument && *operation->argument != given) {
        node.Fail("\"" + name + "\" needs an argument: " + name + "(...).");
    }
    return call;
}

void TemplateReader::SetField(const ClassInfo& type, void* object, const std::string& name,
                              const Node& value) {
    const auto* field = type.FindField(name);
    if (!field)
        value.Fail(type.name + " has no field \"" + name +
                   "\". There are: " + type.Names(&ClassInfo::fields) + ".");
    field->read(object, value, *this);
}

// Looks the object up at each call, as it may come and go after the file is read. An argument from
// the file takes precedence over the caller's value.
void Call::Run(const std::any& value) const {
    const auto* type = target.Type();
    if (!type) return;
    const std::string name = type->name + "." + operation->name;
    void* object = target.Find();
    if (!object) return WriteLog(LogLevel::Error, name + " can't be called: its object doesn't exist now.");
    RunSafely(name, [&] { operation->call(object, argument ? *argument : value); });
}

} // namespace Kiln
