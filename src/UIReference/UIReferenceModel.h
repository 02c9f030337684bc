#pragma once

#include "UIReference/UIReferenceModelBase.h"

namespace Quorvel {

// Hands out a model of type T: a component called PlayerDataContext whose model is the PlayerData that it was
// given. Nothing may be handed out; views then can't bind.
template <class T> class UIReferenceModel : public UIReferenceModelBase {
public:
    virtual T* TypedModel() = 0;

    ModelObject Model() final {
        T* model = TypedModel();
        return model ? ModelObject::Of(*model) : ModelObject();
    }
    const Kiln::ClassInfo& ModelInfo() const override { return Kiln::ClassOf<T>(); }
};

// A component that is its own model:
//   class SiloPanel : public UIReferenceModelBehaviour<SiloPanel> { ...
template <class T> class UIReferenceModelBehaviour : public UIReferenceModel<T> {
public:
    T* TypedModel() override { return static_cast<T*>(this); }
    const Kiln::ClassInfo& ModelInfo() const override { return this->Info(); }
};

} // namespace Quorvel
