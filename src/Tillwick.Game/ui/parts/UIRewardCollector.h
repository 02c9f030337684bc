#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

// Disables the button beside it after one tap, and destroys its object soon after.
class UIRewardCollector : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCollectRandomReward();
};

} // namespace Quorvel::Tillwick
