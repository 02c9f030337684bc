/*
 * Holds the body of the base class's Describe, which registers Source for all binders, and creates
 * it for a fixed set of reference types.
 */
#include "RxUi/RxUiBaseComponent.h"

#include "Kiln/objects/Class.h"

namespace Quorvel {

template <class TReference> void RxUiBaseComponent<TReference>::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<RxUiBaseComponent>(info).Field("Source", &RxUiBaseComponent::Source);
}

// A binder with a new value type needs a line here, or its Describe won't link.
template class RxUiBaseComponent<IObservableStringReference>;
template class RxUiBaseComponent<IObservableBoolReference>;
template class RxUiBaseComponent<IObservableFloatReference>;
template class RxUiBaseComponent<IObservableIntReference>;
template class RxUiBaseComponent<IObservableVector2Reference>;
template class RxUiBaseComponent<IObservableVector3Reference>;
template class RxUiBaseComponent<IObservableGameObject>;
template class RxUiBaseComponent<IObservableSpriteReference>;
template class RxUiBaseComponent<IObservableColorReference>;

} // namespace Quorvel
