#pragma once

#include "UIReference/ModelObject.h"

namespace Quorvel {

// Marks a component whose members views can show from anywhere in the scene.
using GlobalUiReferenceModel = Kiln::Global;

// A component through which views reach a model that isn't a component.
class UIReferenceModelBase : public Kiln::Component {
public:
    // Empty while there is no model: views can't bind then.
    virtual ModelObject Model() = 0;
    // The model's class, known even before there is a model.
    virtual const Kiln::ClassInfo& ModelInfo() const = 0;
};

// The same for a model of type T: PlayerDataContext provides the PlayerData of the game.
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
