#pragma once

#include "Kiln/objects/ClassInfo.h"
#include "Kiln/objects/Component.h"

#include <type_traits>

namespace Quorvel {

// A service, record or component as views see it: with the members that its class lists in Describe.
struct ModelObject {
    const Kiln::ClassInfo* info = nullptr; // null if there is no object
    void* object = nullptr;

    // Uses the object's actual class if that is Listed.
    template <class T> static ModelObject Of(T& model) {
        if constexpr (std::is_base_of_v<Kiln::Component, T>) {
            return {&model.Info(), static_cast<Kiln::Component*>(&model)};
        } else if constexpr (std::is_polymorphic_v<T>) {
            if (const auto* info = Kiln::ClassInfo::Find(typeid(model)))
                return {info, dynamic_cast<void*>(&model)};
        }
        return {&Kiln::ClassOf<T>(), &model};
    }
};

} // namespace Quorvel
