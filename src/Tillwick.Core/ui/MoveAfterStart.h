#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel {

// Moves its object below another one when it starts; it stays where it is on the screen.
class MoveAfterStart : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override { Object().SetParent(FutureParent.Get()); }

    Kiln::Ref<Kiln::SceneObject> FutureParent;
};

} // namespace Quorvel
