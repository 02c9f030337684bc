#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Kiln {
class Text;
}

// What ties streams to scene objects.
namespace Quorvel::RXExt {

// Shows the object while the stream says true. A destroyed object is left alone.
Kiln::Subscription SubscribeToActive(const Kiln::Stream<bool>& source, Kiln::SceneObject& go);
// The same; the subscription ends by itself once the object is gone.
Kiln::Subscription SubscribeToActiveUntilNull(const Kiln::Stream<bool>& source, Kiln::SceneObject& go);

// Shows each text in the component; one that is gone is left alone.
Kiln::Subscription SubscribeToText(const Kiln::Stream<std::string>& source, Kiln::Text& text);

// Destroys the object with all below at the end of the frame, or all that is in it. Their destruction ends
// the subscriptions tied to them, also of objects that were never active.
void DestroyAndNotify(Kiln::SceneObject& object);
void DestroyAndNotifyChildren(Kiln::SceneObject& object);

} // namespace Quorvel::RXExt
