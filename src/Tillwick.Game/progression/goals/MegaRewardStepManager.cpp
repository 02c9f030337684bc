/*
 * Shows its object while the claimed count is at least the step given to Setup, and hides it again
 * below that.
 */
#include "Tillwick.Game/progression/goals/MegaRewardStepManager.h"

#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<MegaRewardStepManager> listed;

void MegaRewardStepManager::Setup(std::int32_t step) {
    Add(_player->MegaPlayerGoalStep.Subscribe(
        [this, step](std::int32_t claimed) { Object().SetActive(claimed >= step); }));
}

} // namespace Quorvel::Tillwick
