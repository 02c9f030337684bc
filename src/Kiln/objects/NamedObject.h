#pragma once

#include "Kiln/objects/Ref.h"

namespace Kiln {

class ClassInfo;
class Component;
class CopyMap;
class SceneObject;

// What a file names by its class: a component of its own, or a service or global component of the running
// game. Those are looked up when they are needed, as templates are read before there is a scene.
class NamedObject {
public:
    NamedObject() = default;
    NamedObject(Component& component);
    // The place is where it is named: what is bound for a popup is found from within that popup.
    NamedObject(const ClassInfo& type, SceneObject& place);

    // Null for a service, and for what isn't there now.
    Component* FindComponent() const;
    // The component or service, as its listed members and operations take it; null when it isn't there.
    void* Find() const;
    // Its class; null when a component of the file is gone, or when nothing is named.
    const ClassInfo* Type() const;

    void CopyTo(NamedObject& copy, const CopyMap& copies) const;

private:
    Ref<Component> _component;
    const ClassInfo* _type = nullptr;
    Ref<SceneObject> _place;
};

} // namespace Kiln
