#pragma once

#include "ORBSDK.StateMachine/BaseState.h"
#include "Tillwick.Game/campaigns/lifecycle/machine/CampaignLifecycle.h"
#include "Tillwick.Game/campaigns/lifecycle/machine/CampaignLifecycleState.h"

namespace Quorvel::Tillwick {

// Base class of the states of a campaign's machine.
class CampaignStateBase : public BaseState<CampaignLifecycleState, CampaignLifecycle*> {
protected:
    // Changes to the next state when the trigger sends a value.
    void ChangeStateAt(const Kiln::Stream<bool>& trigger, CampaignLifecycleState next) {
        Subscriptions.Add(trigger.Subscribe([this, next](bool) { ChangeState(next); }));
    }
};

} // namespace Quorvel::Tillwick
