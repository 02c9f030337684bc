#pragma once

#include "RxUi/ObervablePropertyReference.h"

namespace Quorvel {

// Base of the binders: components that show on their object what a model's stream gives. How scene files name
// the stream stands in PropertyReference.h. A binder begins in its first active frame and goes on while its
// object is hidden, until that is destroyed. RxUiActive is a short example of one.
template <class TReference> class RxUiBaseComponent : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override {
        if (const auto values = Source.val(Object())) Bind(*values);
    }

    TReference Source;

protected:
    using Values = typename TReference::ValueType;

    // Shows the values from now on.
    virtual void Bind(const Values& values) = 0;

    // The component of this class on the same object, without which the binder has nothing to show them on.
    template <class C> C& Need() const { return *Kiln::Ref<C>(Get<C>()); }
    // A setting that means the binder's own object while it is empty.
    Kiln::SceneObject& OrOwn(const Kiln::Ref<Kiln::SceneObject>& object) const {
        return object ? *object : Object();
    }
};

} // namespace Quorvel
