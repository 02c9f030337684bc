#pragma once

#include "ORBSDK.StateMachine/BaseMachine.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignContentState.h"
#include "Tillwick.Game/campaigns/lifecycle/machine/CampaignLifecycle.h"
#include "Tillwick.Game/campaigns/lifecycle/machine/CampaignLifecycleState.h"

namespace Quorvel::Tillwick {

// The way of one campaign from its publication to its end. CampaignMachineRegistry has one for each.
class CampaignLifecycleMachine : public BaseMachine<CampaignLifecycleState> {
public:
    // Waits for its turn from then on.
    CampaignLifecycleMachine(const CampaignTypeRegistration& registration, Campaign::Pointer campaign,
                             int generation);
    static std::string NameOf(const std::string& frameworkId, const std::string& campaignId) {
        return "Campaign:" + frameworkId + ":" + campaignId;
    }

    // How far it is, as offers see it.
    CampaignContentState ContentState() const {
        return MapState(CurrentState(), Lifecycle.IsFailed, Lifecycle.IsTombstone);
    }
    static CampaignContentState MapState(CampaignLifecycleState state, bool isFailed, bool isTombstone);
    static bool IsTerminal(CampaignLifecycleState state) {
        return state == CampaignLifecycleState::Destroyed;
    }

    // Whether it has the one skin that a type can have, or is getting it.
    bool HoldsTheType() const;
    // Whether its skin is there and the type's: then all its popups and its icon can be made.
    bool IsContentReady(const CampaignTypeTokens& tokens) const;

    CampaignLifecycle Lifecycle;

protected:
    bool IsStatesEquals(CampaignLifecycleState current, CampaignLifecycleState next) const override {
        return current == next || IsTerminal(current);
    }
};

} // namespace Quorvel::Tillwick
