#pragma once

#include "Kiln/canvas/Picture.h"
#include "UIReference/PropertyReference.h"

namespace Quorvel {

// References to streams, by the type of their values.
template <class T> using ObervablePropertyReference = PropertyReferenceOf<Kiln::Stream<T>>;

using IObservableStringReference = ObervablePropertyReference<std::string>;
using IObservableBoolReference = ObervablePropertyReference<bool>;
using IObservableFloatReference = ObervablePropertyReference<float>;
using IObservableIntReference = ObervablePropertyReference<int>;
using IObservableVector2Reference = ObervablePropertyReference<Kiln::Vector2>;
using IObservableVector3Reference = ObervablePropertyReference<Kiln::Vector3>;
using IObservableGameObject = ObervablePropertyReference<Kiln::Ref<Kiln::SceneObject>>;
using IObservableSpriteReference = ObervablePropertyReference<Kiln::Picture>;
using IObservableColorReference = ObervablePropertyReference<Kiln::Colour>;

} // namespace Quorvel
