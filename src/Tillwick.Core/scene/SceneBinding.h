#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Kiln {
class Text;
}

// Connects streams to scene objects.
namespace Quorvel::RXExt {

// Shows the object while the stream's value is true. Does nothing once the object is destroyed.
Kiln::Subscription SubscribeToActive(const Kiln::Stream<bool>& source, Kiln::SceneObject& go);
// The same; the subscription ends by itself once the object is gone.
Kiln::Subscription SubscribeToActiveUntilNull(const Kiln::Stream<bool>& source, Kiln::SceneObject& go);

// Shows each text in the component, as long as that exists.
Kiln::Subscription SubscribeToText(const Kiln::Stream<std::string>& source, Kiln::Text& text);

// These destroy the object with everything below it, or only what is below it, at the end of the frame.
// Subscriptions tied to them end, even those of objects that were never active.
void DestroyAndNotify(Kiln::SceneObject& object);
void DestroyAndNotifyChildren(Kiln::SceneObject& object);

} // namespace Quorvel::RXExt
