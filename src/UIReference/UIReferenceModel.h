#pragma once

#include "UIReference/ModelObject.h"

namespace Quorvel {

// Marks a component whose members views show from anywhere in the scene.
using GlobalUiReferenceModel = Kiln::Global;

// A component through which views reach a model that is no component of the scene.
class UIReferenceModelBase : public Kiln::Component {
public:
    // Nothing while there is none; views then can't bind.
    virtual ModelObject Model() = 0;
    // What can be named, known before there is a model.
    virtual const Kiln::ClassInfo& ModelInfo() const = 0;
};

// The same for a model of type T: a PlayerDataContext hands out the PlayerData that it was given.
template <class T> class UIReferenceModel : public UIReferenceModelBase {
public:
    virtual T* TypedModel() = 0;

    ModelObject Model() final {
        T* model = TypedModel();
        return model ? ModelObject::Of(*model) : ModelObject();
    }
    const Kiln::ClassInfo& ModelInfo() const final { return Kiln::ClassOf<T>(); }
};

} // namespace Quorvel
