#pragma once

#include "Kiln/objects/Ref.h"

namespace Kiln {

class ClassInfo;
class Component;
class CopyMap;
class SceneObject;

// An object that a scene file names by its class: a component in the file, or a service or global component
// of the game. The latter two are looked up on each use, because templates are read before there is a scene.
class NamedObject {
public:
    NamedObject() = default;
    NamedObject(Component& component);
    // The place is the object with the reference. Services are looked up in its container first, such as that
    // of a popup.
    NamedObject(const ClassInfo& type, SceneObject& place);

    // Null for a service, and for a component that doesn't exist now.
    Component* FindComponent() const;
    // The component or service, as the pointer that ClassInfo's functions take. Null if it doesn't exist now.
    void* Find() const;
    // The object's class. Null if nothing is named, or if the file's component has been destroyed.
    const ClassInfo* Type() const;

    void CopyTo(NamedObject& copy, const CopyMap& copies) const;

private:
    Ref<Component> _component;
    const ClassInfo* _type = nullptr;
    Ref<SceneObject> _place;
};

} // namespace Kiln
