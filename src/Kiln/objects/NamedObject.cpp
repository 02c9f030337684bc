/*
 * Resolves a named object anew on each use. With no _type, the name stands for the component held
 * by reference; with one, it is a global component of the world or a service from the container of
 * _place.
 */
#include "Kiln/objects/NamedObject.h"

#include "Kiln/container/Container.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/FieldTypes.h"

namespace Kiln {

NamedObject::NamedObject(Component& component) : _component(component) {}

NamedObject::NamedObject(const ClassInfo& type, SceneObject& place) : _type(&type), _place(place) {}

Component* NamedObject::FindComponent() const {
    auto* component = _type ? nullptr : _component.Get();
    if (_type && _type->isGlobal) component = Engine::Current().world.FindComponent(*_type);
    // A component whose injection failed is treated as if it didn't exist.
    return component && !component->IsBroken() ? component : nullptr;
}

void* NamedObject::Find() const {
    if (auto* component = FindComponent()) return component;
    const auto container = _place ? _place->Context() : nullptr;
    // A global type that the world lacks gives null; it isn't sought in the container.
    return _type && !_type->isGlobal && container ? container->FindObject(_type->type).get() : nullptr;
}

const ClassInfo* NamedObject::Type() const {
    if (_type) return _type;
    return _component ? &_component->Info() : nullptr;
}

void NamedObject::CopyTo(NamedObject& copy, const CopyMap& copies) const {
    FieldType<Ref<Component>>::Copy(_component, copy._component, copies);
    FieldType<Ref<SceneObject>>::Copy(_place, copy._place, copies);
    copy._type = _type;
}

} // namespace Kiln
