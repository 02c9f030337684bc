#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

// Disables the button of the same object after a tap, and destroys the object soon after.
class UIRewardCollector : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCollectRandomReward();
};

} // namespace Quorvel::Tillwick
