/*
 * Subscribes scene objects and texts to streams through Refs, which are tested before each use
 * because a stream can outlive its target.
 */
#include "Tillwick.Core/scene/SceneBinding.h"

#include "Kiln/canvas/Text.h"

namespace Quorvel::RXExt {

Kiln::Subscription SubscribeToActive(const Kiln::Stream<bool>& source, Kiln::SceneObject& go) {
    return source.Subscribe([object = Kiln::Ref<Kiln::SceneObject>(go)](bool active) {
        if (object) object->SetActive(active);
    });
}

Kiln::Subscription SubscribeToActiveUntilNull(const Kiln::Stream<bool>& source, Kiln::SceneObject& go) {
    const Kiln::Ref<Kiln::SceneObject> object(go);
    // The test runs when a value arrives, so the subscription ends at the first value after the
    // object is gone.
    return SubscribeToActive(source.TakeWhile([object](bool) { return bool(object); }), go);
}

Kiln::Subscription SubscribeToText(const Kiln::Stream<std::string>& source, Kiln::Text& text) {
    return source.Subscribe([target = Kiln::Ref<Kiln::Text>(text)](const std::string& value) {
        if (target) target->SetText(value);
    });
}

void DestroyAndNotify(Kiln::SceneObject& object) { object.Destroy(); }

void DestroyAndNotifyChildren(Kiln::SceneObject& object) {
    // Destruction waits for the end of the frame, so the loop can go on through the children.
    for (const auto& child : object.Children())
        DestroyAndNotify(*child);
}

} // namespace Quorvel::RXExt
