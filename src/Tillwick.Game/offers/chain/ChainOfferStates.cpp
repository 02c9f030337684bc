/*
 * Takes a chain offer from its appearance to its end: waits for a chain, follows it while it is
 * active, then reports its end and lets go of it once another menu, or none, is open. The waiting
 * and active states look again at the manager's chain at each Changed value. Their streams begin
 * with an extra true, so a chain that is already there is seen at activation.
 */
#include "Tillwick.Game/offers/chain/ChainOfferStates.h"

#include "Tillwick.Game/offers/chain/ChainOfferIds.h"
#include "Tillwick.Game/offers/chain/ChainOfferManager.h"

namespace Quorvel::Tillwick {

using enum ChainOfferStateType;

void ChainOfferNoInstanceState::OnActivate() {
    Target->SetActiveInstance(nullptr);
    Subscriptions.Add(Target->Changed().StartWith(true).Subscribe([this](bool) { OnChanged(); }));
}

void ChainOfferNoInstanceState::OnChanged() {
    if (Target->CurrentInstance()) return ChangeState(Active);
    Target->RemoveEndedRecords();
}

void ChainOfferActiveState::OnActivate() {
    Target->RestoreClaimMachine();
    Subscriptions.Add(Target->Changed().StartWith(true).Subscribe([this](bool) { OnChanged(); }));
}

void ChainOfferActiveState::OnChanged() {
    const auto next = ChainOfferMachine::StateOf(Target->CurrentInstance(), Target->IsExpiryDue());
    if (next != Active) return ChangeState(next);
    Target->RemoveEndedRecords();
}

// The end

void ChainOfferEndedState::OnActivate() {
    const auto chain = Target->CurrentInstance();
    End(chain);
    Target->SetActiveInstance(chain);
    Target->EmitEnded(chain);
    Subscriptions.Add(Ui.MenuOpen.Subscribe([this](const Menu::Handle& menu) {
        if (menu->MenuId != MenuId::ChainOfferPopup) ChangeState(NoInstance);
    }));
    // The subscription above may already have led to NoInstance, if the popup is not open.
    if (IsActive()) Target->RemoveEndedRecords();
}

void ChainOfferCompletedState::End(const ChainOfferProgress::Pointer& chain) {
    Analytics.TrackPurchased(*chain);
    Writer.Persist(chain, ChainOfferIds::SaveEnded, [&] { chain->CompletionReported = true; });
}

void ChainOfferExpiredState::OnActivate() {
    ChainOfferEndedState::OnActivate();
    Subscriptions.Add(Target->Changed().StartWith(true).Subscribe([this](bool) { CloseIdleWindow(); }));
}

void ChainOfferExpiredState::End(const ChainOfferProgress::Pointer& chain) {
    // Stops the claim first, so that it cannot act on the chain while the expiry is recorded.
    Target->DisposeClaimMachine();
    Analytics.TrackExpired(*chain);
    Writer.Persist(chain, ChainOfferIds::SaveEnded, [&] {
        chain->Expire();
        chain->ClearClaim();
        chain->ExpiryReported = true;
    });
}

void ChainOfferExpiredState::CloseIdleWindow() {
    // Setting None reaches the base state's MenuOpen subscription, which then moves on to
    // NoInstance.
    if (IsActive() && !_context.ChainPurchaseInProgress()) Ui.MenuOpen.Set(Menu::None);
}

} // namespace Quorvel::Tillwick
