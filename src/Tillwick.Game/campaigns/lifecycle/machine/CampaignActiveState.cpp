/*
 * Waits for an end trigger, then for two conditions: the gate is ready and the campaign is no
 * longer kept alive. A change of either leads to TryDepart, which tests both, so it doesn't matter
 * which is met first.
 */
#include "Tillwick.Game/campaigns/lifecycle/machine/CampaignActiveState.h"

#include "Tillwick.Game/campaigns/lifecycle/CampaignKeepAlive.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignLifecycleLog.h"

namespace Quorvel::Tillwick {

using enum CampaignDestroyGateStatus;

void CampaignActiveState::OnActivate() {
    Subscriptions.Add(Target->EndTriggered().Subscribe([this](bool) { BeginDeparture(); }));
}

void CampaignActiveState::BeginDeparture() {
    Subscriptions.Add(
        _keepAlive.Changed(Target->CampaignId()).Subscribe([this](const std::string&) { TryDepart(); }));
    const auto* gate = Target->Registration.DestroyGate;
    // Without a gate, the campaign counts as ready and may depart within this call.
    gate ? ObserveGate(*gate) : OnGate(true);
}

void CampaignActiveState::ObserveGate(const ICampaignDestroyGate& gate) {
    // Set before subscribing, since a gate that answers at once would otherwise have its answer
    // overwritten.
    Target->GateStatus = Blocking;
    // Shared, because two of the callbacks below each hold a copy of the pointer. Completion after
    // a value is no fault, and the last value stands.
    const auto hasSpoken = std::make_shared<bool>(false);
    Subscriptions.Add(gate.ObserveReadyToDestroy(Target->CampaignId())
                          .Subscribe(
                              [=, this](bool isReady) {
                                  *hasSpoken = true;
                                  OnGate(isReady);
                              },
                              [this](const std::exception_ptr& error) { OnGateFault("faulted", error); },
                              [=, this] {
                                  if (!*hasSpoken) OnGateFault("completed without a value", nullptr);
                              }));
}

void CampaignActiveState::OnGate(bool isReady) {
    Target->GateStatus = isReady ? ReadyToDestroy : Blocking;
    TryDepart();
}

void CampaignActiveState::OnGateFault(const std::string& cause, const std::exception_ptr& error) {
    _log.ReportNonFatal(Target->FrameworkId(), Target->CampaignId(), "DestroyGateFault",
                        "gate of '" + Target->FrameworkId() + "' " + cause + "; treated as ready", error);
    OnGate(true);
}

void CampaignActiveState::TryDepart() {
    if (Target->GateStatus == ReadyToDestroy && !_keepAlive.IsKept(Target->CampaignId()))
        ChangeState(CampaignLifecycleState::Deactivating);
}

} // namespace Quorvel::Tillwick
