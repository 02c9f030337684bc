/*
 * Takes a tap on a card through one claim at a time, and matches payments and ad rewards that come
 * later to their card. Claim refuses or builds a model; StartClaimMachine runs it; reaching Done
 * calls Finish, which drops the machine and publishes the result. A set _claimMachine means that a
 * claim is running, and the event handlers decide by it whether to move that claim on or to find
 * the card themselves. Since a machine can finish inside SetState, code must look at _claimMachine
 * again after that call.
 */
#include "Tillwick.Game/offers/chain/claims/ChainClaimCoordinator.h"

#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/offers/chain/ChainOfferGameContext.h"
#include "Tillwick.Game/offers/chain/campaigns/ChainOfferIapRows.h"
#include "Tillwick.Game/offers/chain/progress/ChainOfferRestore.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

#include <algorithm>

namespace Quorvel::Tillwick {

using enum ChainClaimResult;
using State = ChainClaimStateType;

void ChainClaimCoordinator::Initialize() {
    _subscriptions.Add(_launcher.RewardEarned()
                           .Filter([](AdPlacement placement) { return placement == AdPlacement::chainOffer; })
                           .Subscribe([this](AdPlacement) { TakeLateReward(); }));
    // The three events share a handler that ignores what they carry and asks the context about the
    // product instead.
    const auto revertLost = [this](const auto&) { RevertLostPayment(); };
    _subscriptions.Add(_iap.IAPNotCompleted.Subscribe(revertLost));
    _subscriptions.Add(_iap.IAPRefunded.Subscribe(revertLost));
    _subscriptions.Add(_payments.PaymentsResent.Subscribe(revertLost));
    _subscriptions.Add(_iap.PendingProducts.Added().Subscribe([this](const auto&) {
        if (IsWaitingForPayment() && _context.IsPurchasePending(_claimMachine->Model->Card.IapBundleId))
            _claimMachine->SetState(State::IapPending);
        Changed.Publish(true);
    }));
    _subscriptions.Add(_iap.IAPCompleted.Subscribe(
        [this](const IAPTransactionState& purchase) { HandleIapCompleted(purchase); }));
}

void ChainClaimCoordinator::Dispose() {
    _subscriptions.End();
    DisposeClaimMachine();
}

// The player's tap

ChainClaimResult ChainClaimCoordinator::Claim(const ChainOfferProgress::Pointer& chain, int step) {
    if (!ChainOfferProgress::IsLive(chain)) return NotCurrentStep;
    if (_context.WritesSuppressed()) return WritesSuppressed;
    // At EndUtc itself the chain has already expired.
    if (_time.NowUTC() >= chain->EndUtc) return Expired;
    if (step != chain->CurrentStep || !chain->HasCards()) return NotCurrentStep;
    const auto model = ChainClaimModel::ForClaim(chain, step);
    if (_context.IsPurchasePending(model->Card.IapBundleId)) return PurchasePending;
    const bool isPaying = _context.IsPurchaseInFlight(model->Card.IapBundleId);
    if (chain->PendingClaim || _claimMachine || isPaying) return ClaimInFlight;
    StartClaimMachine(model, ChainClaimMachine::EntryState(model->Card.Acquisition));
    // No machine left means that the claim has already ended, so its result is read from the
    // model.
    return _claimMachine ? Started : ResultOf(*model);
}

ChainClaimResult ChainClaimCoordinator::ResultOf(const ChainClaimModel& model) {
    const bool isLost =
        model.Result == ChainClaimOutcome::Reverted || model.Result == ChainClaimOutcome::Failed;
    return isLost ? model.FailureReason : Claimed;
}

// For a free card or one for gems, the claim has ended when this returns.
void ChainClaimCoordinator::StartClaimMachine(const ChainClaimModel::Pointer& model, State entryState) {
    // Outlives the machine, so that a reward that comes after the claim was given up can still be
    // matched.
    if (model->Card.Acquisition == ChainAcquisition::Ad) _watched = model;
    // The local pointer keeps the machine alive here, because Finish may clear _claimMachine
    // during SetState.
    const auto machine = _claimMachine = std::make_shared<ChainClaimMachine>(model);
    _transitions = machine->OnStateChanged.Raised().Subscribe([this](Kiln::NoValue) {
        if (_claimMachine->CurrentState() == State::Done) Finish();
    });
    machine->SetState(entryState);
    // Finish has already published for a claim that ended at once.
    if (_claimMachine) Changed.Publish(true);
}

void ChainClaimCoordinator::Finish() {
    // Taken first, since disposing clears _claimMachine. Publishing comes last, when a subscriber
    // can already start the next claim.
    const auto model = _claimMachine->Model;
    DisposeClaimMachine();
    const bool isClaimed =
        model->Result == ChainClaimOutcome::Granted || model->Result == ChainClaimOutcome::Advanced;
    if (isClaimed) CardClaimed.Publish(model->Card);
    Changed.Publish(true);
}

void ChainClaimCoordinator::DisposeClaimMachine() {
    // Ended first, so that disposing the machine cannot lead back into Finish.
    _transitions.End();
    const auto machine = std::exchange(_claimMachine, nullptr);
    if (!machine) return;
    machine->Dispose();
    Kiln::Post([machine] {}); // keeps the machine alive until its running function returns
}

// Ads

void ChainClaimCoordinator::TakeLateReward() {
    if (_claimMachine || !_watched || !ChainOfferProgress::IsLive(_watched->Progress)) return;
    // A step that has been claimed in the meantime is not granted again: if step 2 was watched and
    // the chain now stands at 3, the reward is ignored.
    if (_watched->Step == _watched->Progress->CurrentStep) StartClaimMachine(_watched, State::Grant);
}

// Money

void ChainClaimCoordinator::RestoreClaimMachine(const ChainOfferProgress::Pointer& chain) {
    // Only payments are resumed; the saved claim of an ad stays as it is here.
    if (_claimMachine || !chain->PendingClaim || chain->PendingClaim->Kind != ChainClaimKind::Iap) return;
    const bool isPending = _context.IsPurchasePending(chain->PendingClaim->IapBundleId);
    StartClaimMachine(ChainClaimModel::FromPendingClaim(chain),
                      isPending ? State::IapPending : State::IapWait);
}

bool ChainClaimCoordinator::IsWaitingForPayment() const {
    if (!_claimMachine) return false;
    const auto state = _claimMachine->CurrentState();
    return state == State::IapWait || state == State::IapPending;
}

// If the store knows of no payment, the card can be bought again. A payment that arrives after all still
// finds its card.
void ChainClaimCoordinator::RevertLostPayment() {
    if (!IsWaitingForPayment()) return;
    const auto bundleId = _claimMachine->Model->Card.IapBundleId;
    if (!_context.IsPurchaseInFlight(bundleId) && !_context.IsPurchasePending(bundleId))
        _claimMachine->SetState(State::Revert);
}

// The purchase has already given the reward. This runs inside the save that delivers it.
void ChainClaimCoordinator::HandleIapCompleted(const IAPTransactionState& purchase) {
    const auto& row = *purchase.Item;
    // A claim that waits for this product takes the purchase; otherwise the saved attempts are
    // searched.
    if (!ChainOfferIapRows::IsChainRow(row.BundleId) || TryAdvanceLive(purchase)) return;
    auto chains = ChainOfferRestore::ChainRecords(_store);
    std::erase_if(chains, [&](const auto& chain) {
        const auto& attempt = chain->LastIapAttempt;
        return !attempt || attempt->IapBundleId != row.BundleId || chain->IsGranted(attempt->Step);
    });
    if (chains.empty()) return;
    // Pairs compare the live flag first, then the time: a live chain tried at 10:00 beats an ended
    // one tried at 12:00.
    const auto chain = *std::ranges::max_element(chains, {}, [](const auto& each) {
        return std::pair(!each->IsTerminal(), each->LastIapAttempt->AtUtc);
    });
    const int step = chain->LastIapAttempt->Step;
    _writer.AdvanceIap(chain, step, row, purchase.TransactionId);
    CardClaimed.Publish({ChainAcquisition::Iap, row.Reward, 0, row.BundleId});
    Changed.Publish(true);
}

bool ChainClaimCoordinator::TryAdvanceLive(const IAPTransactionState& purchase) {
    if (!IsWaitingForPayment()) return false;
    const auto model = _claimMachine->Model;
    if (model->Card.IapBundleId != purchase.Item->BundleId) return false;
    // Set before the change of state, because Advance reads both as soon as it is activated.
    model->CompletedRow = purchase.Item;
    model->TransactionId = purchase.TransactionId;
    _claimMachine->SetState(State::Advance);
    return true;
}

} // namespace Quorvel::Tillwick
