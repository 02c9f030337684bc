#pragma once

#include "RxUi/ObervablePropertyReference.h"

namespace Quorvel {

// Base of the binders: components that show the values of a model's stream on their object.
// PropertyReference.h describes how scene files name the stream. A binder subscribes in its first active
// frame. It stays subscribed while its object is hidden, until the object is destroyed. RxUiActive is a short
// example.
template <class TReference> class RxUiBaseComponent : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override {
        if (const auto values = Source.val(Object())) Bind(*values);
    }

    TReference Source;

protected:
    using Values = typename TReference::ValueType;

    // Subscribes to the values, to show them.
    virtual void Bind(const Values& values) = 0;

    // Returns the component of this class on the same object. Raises an error if there is none.
    template <class C> C& Need() const { return *Kiln::Ref<C>(Get<C>()); }
    // Returns the object, or the binder's own object if the setting is empty.
    Kiln::SceneObject& OrOwn(const Kiln::Ref<Kiln::SceneObject>& object) const {
        return object ? *object : Object();
    }
};

} // namespace Quorvel
