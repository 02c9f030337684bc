/*
 * Looks for the event named in the start arguments and, if it has completed goals and unclaimed
 * rewards, arms its automatic claim with the delay from the settings.
 */
#include "Tillwick.Game/events/rewards/AutoClaimEventRewards.h"

#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/events/EventCollectionRunner.h"

namespace Quorvel::Tillwick {

void AutoClaimEventRewards::Initialize() {
    // Returns at the first match, so at most one event is armed.
    for (const auto& event : _events.EventRunners)
        if (event->Config->ID == _arguments.ClaimEventRewards && event->HasCompletedSomeGoals.Value() &&
            !event->RewardsClaimed.Value()) // a purchase may have claimed them
            return _events.ArmAutoClaim(event, _settings.AutoClaimEventRewardsDelaySeconds);
}

} // namespace Quorvel::Tillwick
