#include "Kiln/objects/TemplateReader.h"

#include "Kiln/base/Log.h"
#include "Kiln/objects/SceneObject.h"

namespace Kiln {

namespace {

SceneObject& RootOf(SceneObject& object) { return object.Parent() ? RootOf(*object.Parent()) : object; }

} // namespace

SceneObject& TemplateReader::FindObject(const Node& node) const {
    const std::string& path = node.Text();
    if (path == ".") return _object;
    SceneObject* found = nullptr;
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
        Component& found = FindNamedComponent(node, text.substr(colon + 1), &object);
        if (!fits(found)) node.Fail(found.Info().name + " is no " + wanted + ".");
        return found;
    }
    SceneObject& object = FindObject(node);
    for (const auto& component : object.Components())
        if (fits(*component)) return *component;
    node.Fail(object.Path() + " has no " + wanted + ".");
}

Component& TemplateReader::FindNamedComponent(const Node& node, const std::string& className,
                                              SceneObject* at) const {
    if (!ClassInfo::Find(className)) node.Fail("There is no class \"" + className + "\".");
    const auto isOfClass = [&](const ClassInfo* info) {
        for (; info; info = info->base)
            if (info->name == className) return true;
        return false;
    };
    for (SceneObject* object = at ? at : &_object; object; object = at ? nullptr : object->Parent())
        for (const auto& component : object->Components())
            if (isOfClass(&component->Info())) return *component;
    node.Fail("There is no " + className +
              (at ? " on " + at->Path() : " on " + _object.Path() + " or above") + ".");
}

NamedMember TemplateReader::FindMember(const Node& node) const {
    const std::string& text = node.Text();
    const auto colon = text.find(':');
    const auto classBegin = colon == std::string::npos ? 0 : colon + 1;
    const auto dot = text.rfind('.');
    if (dot == std::string::npos || dot < classBegin) node.Fail("\"Class.Name\" is expected here.");
    SceneObject* at = nullptr;
    if (classBegin > 0) at = &FindObject(node.WithText(colon == 0 ? "." : text.substr(0, colon)));
    return {FindNamedComponent(node, text.substr(classBegin, dot - classBegin), at), text.substr(dot + 1)};
}

Call TemplateReader::ReadCall(const Node& node, const std::type_info& given) {
    std::string text = node.Text();
    std::optional<std::string> argument;
    const auto bracket = text.find('(');
    if (bracket != std::string::npos && text.ends_with(')')) {
        argument = text.substr(bracket + 1, text.size() - bracket - 2);
        text.resize(bracket);
    }
    const auto [target, name] = FindMember(node.WithText(text));
    const auto* operation = target.Info().FindOperation(name);
    if (!operation)
        node.Fail(target.Info().name + " has no operation \"" + name +
                  "\". There are: " + target.Info().Names(&ClassInfo::operations) + ".");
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

void Call::Run(const std::any& value) const {
    Component* component = target.Get();
    if (!component) return;
    try {
        operation->call(component, argument ? *argument : value);
    } catch (...) {
        LogError(component->Info().name + "." + operation->name, std::current_exception());
    }
}

} // namespace Kiln
