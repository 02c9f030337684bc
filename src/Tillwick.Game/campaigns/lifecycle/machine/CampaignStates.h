#pragma once

#include "Tillwick.Game/campaigns/lifecycle/machine/CampaignStateBase.h"

// The short ones among a campaign's states.
namespace Quorvel::Tillwick {

// The campaign waits until it is its turn, which CampaignScheduling says.
class CampaignNoneState : public CampaignStateBase {
protected:
    void OnActivate() override {
        ChangeStateAt(Target->EndTriggered(), CampaignLifecycleState::Destroyed);
        ChangeStateAt(Target->LoadRequested(), CampaignLifecycleState::LoadAssets);
    }
};

// It lets go of its skin.
class CampaignDeactivatingState : public CampaignStateBase {
protected:
    void OnActivate() override {
        Target->ReleaseNeed();
        ChangeState(CampaignLifecycleState::Destroyed);
    }
};

} // namespace Quorvel::Tillwick
