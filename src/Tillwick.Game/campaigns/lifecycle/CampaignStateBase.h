#pragma once

#include "ORBSDK.StateMachine/BaseState.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignLifecycle.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignLifecycleState.h"

namespace Quorvel::Tillwick {

// A state of a campaign's machine. Whatever it waits for ends with it, so that nothing late can do harm.
class CampaignStateBase : public BaseState<CampaignLifecycleState, CampaignLifecycle*> {
protected:
    void OnDeactivate() override { Subscriptions.End(); }
    // Goes on to the next state as soon as the stream says so.
    void ChangeStateAt(const Kiln::Stream<bool>& trigger, CampaignLifecycleState next) {
        Subscriptions.Add(trigger.Subscribe([this, next](bool) { ChangeState(next); }));
    }

    Kiln::Subscriptions Subscriptions;
};

} // namespace Quorvel::Tillwick
