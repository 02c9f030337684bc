#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel {

// Shows and hides its object together with another one.
class EnableWhenTargetEnables : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    Kiln::Ref<Kiln::SceneObject> target;
};

} // namespace Quorvel
