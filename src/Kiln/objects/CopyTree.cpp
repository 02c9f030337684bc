/*
 * Copies a tree in two passes that share a CopyMap. The first creates the objects and components
 * and records each with its copy; the second copies the components' fields. A field may refer to
 * an object or component anywhere in the tree, so all copies must exist before the first field is
 * copied.
 */
#include "Kiln/objects/CopyTree.h"

#include "Kiln/objects/CopyMap.h"
#include "Kiln/objects/SceneObject.h"

namespace Kiln {

namespace {

// Copies the objects and their components, but not the components' fields yet.
std::shared_ptr<SceneObject> CopyObjects(const SceneObject& original, std::string name, CopyMap& copies) {
    auto copy = std::make_shared<SceneObject>(std::move(name));
    copies.Add(original, *copy);
    copy->transform.CopyFrom(original.transform);
    copy->SetActive(original.IsSetActive());
    for (const auto& component : original.Components()) {
        Component& twin = copy->AddComponent(component->Info());
        twin.SetEnabled(component->IsEnabled());
        copies.Add(*component, twin);
    }
    for (const auto& child : original.Children())
        copy->AddChild(CopyObjects(*child, child->Name(), copies));
    return copy;
}

void CopyFields(const Component& from, Component& to, const CopyMap& copies) {
    // Goes up through the base classes, so that inherited fields are copied too.
    for (const auto* info = &from.Info(); info; info = info->base)
        for (const auto& field : info->fields)
            field.copy(&from, &to, copies);
}

} // namespace

std::shared_ptr<SceneObject> CopyTree(const SceneObject& original, std::string name) {
    CopyMap copies;
    auto copy = CopyObjects(original, std::move(name), copies);
    // The result of Find is dereferenced unchecked, which relies on the first pass having added
    // each component.
    original.ForEachBelow([&](const SceneObject& object) {
        for (const auto& component : object.Components())
            CopyFields(*component, *copies.Find(component.get()), copies);
    });
    return copy;
}

} // namespace Kiln
