#pragma once

#include "ORBSDK.StateMachine/BaseState.h"
#include "Tillwick.Game/campaigns/lifecycle/machine/CampaignLifecycle.h"
#include "Tillwick.Game/campaigns/lifecycle/machine/CampaignLifecycleState.h"

namespace Quorvel::Tillwick {

// A state of a campaign's machine.
class CampaignStateBase : public BaseState<CampaignLifecycleState, CampaignLifecycle*> {
protected:
    // Goes on to the next state as soon as the stream says so.
    void ChangeStateAt(const Kiln::Stream<bool>& trigger, CampaignLifecycleState next) {
        Subscriptions.Add(trigger.Subscribe([this, next](bool) { ChangeState(next); }));
    }
};

} // namespace Quorvel::Tillwick
