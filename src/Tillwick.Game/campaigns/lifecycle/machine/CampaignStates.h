#pragma once

#include "Tillwick.Game/campaigns/lifecycle/machine/CampaignStateBase.h"

// The shorter states of a campaign's machine.
namespace Quorvel::Tillwick {

// Waits until CampaignScheduling lets the campaign load its skin.
class CampaignNoneState : public CampaignStateBase {
protected:
    void OnActivate() override {
        ChangeStateAt(Target->EndTriggered(), CampaignLifecycleState::Destroyed);
        ChangeStateAt(Target->LoadRequested(), CampaignLifecycleState::LoadAssets);
    }
};

// Releases the campaign's skin.
class CampaignDeactivatingState : public CampaignStateBase {
protected:
    void OnActivate() override {
        Target->ReleaseNeed();
        ChangeState(CampaignLifecycleState::Destroyed);
    }
};

} // namespace Quorvel::Tillwick
