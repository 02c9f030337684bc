/*
 * Sets the animator's flag "Calls", on enabling and then on a repeating timer, by pricing the next
 * milestone of the unlocked plots with StackCosts and comparing it with the current coins.
 */
#include "Tillwick.Game/farm/planting/PlantingCall.h"

#include "Kiln/motion/Animator.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/planting/StackCosts.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<PlantingCall> listed;

// Checks now and then, because the coins change all the time.
void PlantingCall::OnStart() {
    Add(Kiln::Interval(2).Subscribe([this](std::int64_t) { UpdateAnimation(); }));
}

void PlantingCall::UpdateAnimation() { Get<Kiln::Animator>()->SetBool("Calls", CanReachAMilestone()); }

bool PlantingCall::CanReachAMilestone() const {
    const BigDouble money = _game->CurrentLocation.Money.Value();
    return std::ranges::any_of(_game->Plots.UnlockedPlots, [money](const auto& plot) {
        const auto& state = *plot->State;
        const StackCosts costs(*plot->Data->Economy);
        // Past the last milestone this is the price of a single stack, so such a plot still
        // counts.
        return costs.GetUpgradeMilestone(state.ProductionAmount.Value(), state.PriceMultiplier.Value())
                   .cost <= money;
    });
}

} // namespace Quorvel::Tillwick
