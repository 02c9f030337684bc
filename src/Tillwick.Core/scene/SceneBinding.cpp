#include "Tillwick.Core/scene/SceneBinding.h"

namespace Quorvel::RXExt {

Kiln::Subscription SubscribeToActive(const Kiln::Stream<bool>& source, Kiln::SceneObject& go) {
    return source.Subscribe([object = Kiln::Ref<Kiln::SceneObject>(go)](bool active) {
        if (object) object->SetActive(active);
    });
}

Kiln::Subscription SubscribeToActiveUntilNull(const Kiln::Stream<bool>& source, Kiln::SceneObject& go) {
    const Kiln::Ref<Kiln::SceneObject> object(go);
    return SubscribeToActive(source.TakeWhile([object](bool) { return bool(object); }), go);
}

void DestroyAndNotify(Kiln::SceneObject& object) { object.Destroy(); }

void DestroyAndNotifyChildren(Kiln::SceneObject& object) {
    for (const auto& child : object.Children())
        DestroyAndNotify(*child);
}

} // namespace Quorvel::RXExt
