/*
 * Counts the goals missed at the current event as a live stream, and passes the claim of its
 * rewards on to the claim service. Both work on the farm state that the event runner returns at
 * construction; without one, the count is a constant 0 and a claim does nothing.
 */
#include "Tillwick.Game/events/rewards/EventRewardService.h"

#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/events/EventRunner.h"
#include "Tillwick.Game/events/goals/EventGoalItemsFactory.h"
#include "Tillwick.Game/events/rewards/EventRewardClaimService.h"
#include "Tillwick.Game/farm/EventState.h"

#include <functional>

namespace Quorvel::Tillwick {

static Kiln::Stream<int> CountMissed(const EventGoalItemsFactory& goals, EventState& farm) {
    std::vector<Kiln::Stream<int>> missed;
    for (const auto& [row, state] : goals.Create(farm))
        if (row->Type == LocationGoalType::NORMAL)
            missed.push_back(state->Completed.Map([](bool isCompleted) { return isCompleted ? 0 : 1; }));
    // With three NORMAL goals, one of them completed, the sum is 0 + 1 + 1 = 2, and it drops to 1
    // when the next one is completed.
    return Kiln::CombineLatest(missed, 0, std::plus<>());
}

// The count reads _farm, so _farm must stay declared before MissedCount in the class: members are
// initialized in the order of declaration.
EventRewardService::EventRewardService(const EventRunner& event, EventRewardClaimService& claims,
                                       const EventGoalItemsFactory& goals)
    : _claims(claims), _farm(event.GetEventStateForEventRunner()),
      MissedCount(_farm ? CountMissed(goals, *_farm) : Kiln::Just(0)) {}

void EventRewardService::GiveRewards() {
    if (_farm) _claims.ClaimRewards(*_farm);
}

} // namespace Quorvel::Tillwick
