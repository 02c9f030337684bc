#pragma once

#include "Kiln/canvas/Picture.h"
#include "UIReference/PropertyReference.h"

namespace Quorvel {

// References to streams, by what these give.
template <class T> using ObervablePropertyReference = PropertyReferenceOf<Kiln::Stream<T>>;

using IObservableStringReference = ObervablePropertyReference<std::string>;
using IObservableBoolReference = ObervablePropertyReference<bool>;
using IObservableFloatReference = ObervablePropertyReference<float>;
using IObservableIntReference = ObervablePropertyReference<int>;
using IObservableSpriteReference = ObervablePropertyReference<Kiln::Picture>;

} // namespace Quorvel
