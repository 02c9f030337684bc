/*
 * Turns parsed nodes into a tree of objects. BuildObject makes an object, empty or copied from a
 * template, and Apply goes through the node's members, coming back to BuildObject or itself for
 * the children. Values of the object itself are set at once, but a component's node is only put on
 * the list _fields, which SetFields works off when the whole tree stands. The list is not emptied
 * afterwards, so each tree needs a new builder, and the nodes must live until the build returns.
 */
#include "Kiln/scenes/TreeBuilder.h"

#include "Kiln/objects/CopyTree.h"
#include "Kiln/objects/FieldTypes.h"
#include "Kiln/scenes/Anchors.h"
#include "Kiln/scenes/Templates.h"

#include <cctype>

namespace Kiln {

namespace {

// "Image 2" is a second component of the class Image.
std::pair<std::string, int> SplitNumber(const std::string& name) {
    const auto space = name.find(' ');
    if (space == std::string::npos) return {name, 1};
    // atoi skips the space, so "Image 2" gives "Image" and 2. Text that isn't a number gives 0,
    // which FindNumbered never matches, so that a new component is added.
    return {name.substr(0, space), std::atoi(name.c_str() + space)};
}

// The component with this number, from 1, among those of exactly this class, or null.
Component* FindNumbered(const SceneObject& object, const ClassInfo& type, int number) {
    // The number goes down only at a component of the right class, as && stops at the first false
    // operand. For 2, the first Image makes it 1 and the second makes it 0.
    for (const auto& component : object.Components())
        if (&component->Info() == &type && --number == 0) return component.get();
    return nullptr;
}

} // namespace

std::shared_ptr<SceneObject> TreeBuilder::Build(const Node& node) {
    const auto root = BuildObject(node);
    SetFields();
    return root;
}

std::shared_ptr<SceneObject> TreeBuilder::BuildScene(const Node& roots) {
    const auto top = std::make_shared<SceneObject>("");
    for (const auto& node : roots.Items())
        top->AddChild(BuildObject(node));
    // Must come after the last root, so that a field in the first root can refer to an object in
    // the last.
    SetFields();
    return top;
}

std::shared_ptr<SceneObject> TreeBuilder::BuildObject(const Node& node) {
    std::shared_ptr<SceneObject> object;
    if (const Node* include = node.Find("include")) {
        // If the template isn't built yet, Find builds it with a builder of its own, including its
        // fields, so what is copied below is complete.
        const SceneObject* original = _templates.Find(include->Text());
        if (!original) include->Fail("There is no template \"" + include->Text() + "\".");
        // Changes go to a copy, because the original is shared by all who include it. The copy has
        // the original's name until a "name" member replaces it.
        object = CopyTree(*original, original->Name());
    } else {
        object = std::make_shared<SceneObject>("");
    }
    Apply(node, *object);
    // Checked only after Apply, since the name may come from the node or from the template.
    if (object->Name().empty()) node.Fail("This object has no name.");
    return object;
}

void TreeBuilder::Apply(const Node& node, SceneObject& object) {
    TemplateReader reader(object);
    auto& transform = object.transform;
    for (const auto& [name, value] : node.Members()) {
        // A capital first letter marks a component's class; the object's own members begin with a
        // small one.
        if (std::isupper(static_cast<unsigned char>(name.front()))) {
            ApplyComponent(name, value, object);
        } else if (name == "name") {
            object.SetName(value.Text());
        } else if (name == "active") {
            bool active = true;
            FieldType<bool>::Read(value, active, reader);
            object.SetActive(active);
        } else if (name == "at") {
            Vector3 position;
            FieldType<Vector3>::Read(value, position, reader);
            transform.SetLocalPosition(position);
        } else if (name == "scale") {
            Vector3 scale;
            FieldType<Vector3>::Read(value, scale, reader);
            transform.SetLocalScale(scale);
        } else if (name == "rotation") {
            float degrees = 0;
            FieldType<float>::Read(value, degrees, reader);
            transform.SetLocalRotation(degrees);
        } else if (name == "rect") {
            transform.SetAnchors(ReadAnchors(value, transform));
        } else if (name == "children") {
            ApplyChildren(value, object);
        } else if (name != "include") {
            // "include" is let through by the condition above because BuildObject has already
            // dealt with it. Any other unknown name is an error, so that a misspelt one doesn't go
            // unnoticed.
            value.Fail("An object has no \"" + name + "\".");
        }
    }
}

void TreeBuilder::ApplyChildren(const Node& node, SceneObject& object) {
    for (const auto& child : node.Items()) {
        const Node* name = child.Find("name");
        // A child with an include of its own is added as a new object, even if its name is taken
        // already.
        SceneObject* there = name && !child.Find("include") ? object.FindChild(name->Text()) : nullptr;
        if (there) {
            Apply(child, *there); // a child of the included template
        } else {
            object.AddChild(BuildObject(child));
        }
    }
}

void TreeBuilder::ApplyComponent(const std::string& name, const Node& node, SceneObject& object) {
    const auto [className, number] = SplitNumber(name);
    const auto* type = ClassInfo::Find(className);
    if (!type || !type->create) node.Fail("No component is Listed as \"" + className + "\".");
    // An "Image" in the file changes the first Image that a template brought along; only if there
    // is none with that number is one added.
    Component* component = FindNumbered(object, *type, number);
    if (!component) component = &object.AddComponent(*type);
    // Only the node's address is kept, which is why the parsed file must outlive SetFields.
    _fields.emplace_back(component, &node);
}

void TreeBuilder::SetFields() {
    for (const auto& [component, node] : _fields) {
        TemplateReader reader(component->Object());
        for (const auto& [name, value] : node->Members()) {
            // Handled here for components of every class, so a field named "enabled" in a class
            // description would not be reached.
            if (name == "enabled") {
                bool enabled = true;
                FieldType<bool>::Read(value, enabled, reader);
                component->SetEnabled(enabled);
                continue;
            }
            reader.SetField(component->Info(), component, name, value);
        }
    }
}

} // namespace Kiln
