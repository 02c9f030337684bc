#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

// The sickle that follows the finger over the farm.
class SickleMove : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnFrame() override;

private:
    Kiln::Ref<Kiln::SceneObject> _root; // shown while the finger is down
};

} // namespace Quorvel::Tillwick
