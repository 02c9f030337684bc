#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

// Lets the button beside it be tapped once, and takes both away soon after.
class UIRewardCollector : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCollectRandomReward();
};

} // namespace Quorvel::Tillwick
