/*
 * Sets up the machine of one campaign and translates its state for offers. A machine waits in
 * None, loads in LoadAssets and then becomes Active; a superseded load returns it to None, and a
 * failed one sends it straight to Destroyed. The flags in the shared Lifecycle tell whether a
 * campaign that is over has failed or just ended.
 */
#include "Tillwick.Game/campaigns/lifecycle/machine/CampaignLifecycleMachine.h"

#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignKeepAlive.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignLifecycleLog.h"
#include "Tillwick.Game/campaigns/lifecycle/machine/CampaignActiveState.h"
#include "Tillwick.Game/campaigns/lifecycle/machine/CampaignLoadAssetsState.h"
#include "Tillwick.Game/campaigns/lifecycle/machine/CampaignStates.h"
#include "Tillwick.Game/campaigns/skins/CampaignIconsManifest.h"
#include "Tillwick.Game/campaigns/skins/CampaignTypeTokens.h"

namespace Quorvel::Tillwick {

using enum CampaignLifecycleState;

CampaignLifecycleMachine::CampaignLifecycleMachine(const CampaignTypeRegistration& registration,
                                                   Campaign::Pointer campaign, int generation)
    : Lifecycle(registration, std::move(campaign), generation) {
    SetName(NameOf(Lifecycle.FrameworkId(), Lifecycle.CampaignId()));
    auto states = std::make_shared<StatesProvider<CampaignLifecycleState, CampaignLifecycle*>>(&Lifecycle);
    // Destroyed gets no state object. It is final, because IsStatesEquals treats a change out of
    // it as no change.
    states->State<CampaignNoneState>(None)
        .State<CampaignLoadAssetsState>(LoadAssets)
        .State<CampaignActiveState>(Active)
        .State<CampaignDeactivatingState>(Deactivating);
    SetProvider(states);
    SetState(None);
}

CampaignContentState CampaignLifecycleMachine::MapState(CampaignLifecycleState state, bool isFailed,
                                                        bool isTombstone) {
    switch (state) {
    case None:
        return CampaignContentState::Waiting;
    case LoadAssets:
        return CampaignContentState::Loading;
    case Active:
        // A campaign whose time is over shows as Ended even before its machine leaves Active. If
        // it has failed too, Failed wins.
        if (!isFailed && !isTombstone) return CampaignContentState::Ready;
        [[fallthrough]];
    case Deactivating:
    case Destroyed:
        return isFailed ? CampaignContentState::Failed : CampaignContentState::Ended;
    }
    return CampaignContentState::Unknown;
}

bool CampaignLifecycleMachine::HoldsTheType() const {
    // Stays true during Deactivating, so no other campaign of the type is admitted before this one
    // is gone.
    return !IsTerminal(CurrentState()) && (CurrentState() != None || Lifecycle.HasNeed());
}

bool CampaignLifecycleMachine::IsContentReady(const CampaignTypeTokens& tokens) const {
    // The state is tested first, because Resolution is empty until LoadAssets has chosen a look.
    return CurrentState() == Active && !Lifecycle.IsFailed &&
           tokens.CurrentKey(Lifecycle.FrameworkId()) == Lifecycle.Resolution->SkinKey;
}

} // namespace Quorvel::Tillwick
