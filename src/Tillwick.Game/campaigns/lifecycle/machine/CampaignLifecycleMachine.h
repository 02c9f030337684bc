#pragma once

#include "ORBSDK.StateMachine/BaseMachine.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignContentState.h"
#include "Tillwick.Game/campaigns/lifecycle/machine/CampaignLifecycle.h"
#include "Tillwick.Game/campaigns/lifecycle/machine/CampaignLifecycleState.h"

namespace Quorvel::Tillwick {

// The state machine of one campaign, from its publication to its end. CampaignMachineRegistry owns them all.
class CampaignLifecycleMachine : public BaseMachine<CampaignLifecycleState> {
public:
    // Begins in the state None.
    CampaignLifecycleMachine(const CampaignTypeRegistration& registration, Campaign::Pointer campaign,
                             int generation);
    static std::string NameOf(const std::string& frameworkId, const std::string& campaignId) {
        return "Campaign:" + frameworkId + ":" + campaignId;
    }

    // The campaign's state as offers see it.
    CampaignContentState ContentState() const {
        return MapState(CurrentState(), Lifecycle.IsFailed, Lifecycle.IsTombstone);
    }
    static CampaignContentState MapState(CampaignLifecycleState state, bool isFailed, bool isTombstone);
    static bool IsTerminal(CampaignLifecycleState state) {
        return state == CampaignLifecycleState::Destroyed;
    }

    // Whether the campaign has the one skin that its type can have, or is loading it.
    bool HoldsTheType() const;
    // Whether the campaign's skin is loaded, and is the current one of its type.
    bool IsContentReady(const CampaignTypeTokens& tokens) const;

    CampaignLifecycle Lifecycle;

protected:
    bool IsStatesEquals(CampaignLifecycleState current, CampaignLifecycleState next) const override {
        return current == next || IsTerminal(current);
    }
};

} // namespace Quorvel::Tillwick
