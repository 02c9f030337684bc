/*
 * Builds the shared model of a claim and sets up the states that work on it. A tap gets its model
 * from ForClaim, a saved payment from FromPendingClaim; the machine hands that one model to its
 * states, so what one of them writes, the next ones and the coordinator read. EntryState picks
 * where a tapped card starts.
 */
#include "Tillwick.Game/offers/chain/claims/ChainClaimMachine.h"

#include "Kiln/base/Format.h"
#include "Tillwick.Game/offers/chain/claims/ChainClaimStates.h"

namespace Quorvel::Tillwick {

using enum ChainClaimStateType;

ChainClaimModel::Pointer ChainClaimModel::ForClaim(const ChainOfferProgress::Pointer& chain, int step) {
    // The card is copied into the model, and at() throws for a step outside the chain's cards.
    return std::make_shared<ChainClaimModel>(ChainClaimModel{
        .Progress = chain, .Step = step, .Card = chain->Cards.at(static_cast<std::size_t>(step))});
}

ChainClaimModel::Pointer ChainClaimModel::FromPendingClaim(const ChainOfferProgress::Pointer& chain) {
    const auto& claim = *chain->PendingClaim;
    // The card's reward stays unset, since ChainClaimAdvanceState works with CompletedRow, the
    // product of the finished purchase.
    return std::make_shared<ChainClaimModel>(
        ChainClaimModel{.Progress = chain,
                        .Step = claim.Step,
                        .Card = {.Acquisition = ChainAcquisition::Iap, .IapBundleId = claim.IapBundleId},
                        .Restored = true});
}

ChainClaimMachine::ChainClaimMachine(ChainClaimModel::Pointer model) : Model(std::move(model)) {
    SetName(Kiln::Format("ChainClaim_{0}_{1}", Model->Progress->OfferId, Model->Step));
    const auto states =
        std::make_shared<StatesProvider<ChainClaimStateType, ChainClaimModel::Pointer>>(Model);
    states->State<ChainClaimFreeState>(Free)
        .State<ChainClaimGemsState>(Gems)
        .State<ChainClaimAdShowState>(AdShow)
        .State<ChainClaimAdWaitState>(AdWait)
        .State<ChainClaimIapStartState>(IapStart)
        .State<ChainClaimIapWaitState>(IapWait)
        .State<ChainClaimGrantState>(Grant)
        .State<ChainClaimAdvanceState>(Advance)
        .State<ChainClaimRevertState>(Revert)
        .State<ChainClaimFailedState>(Failed);
    SetProvider(states);
}

ChainClaimStateType ChainClaimMachine::EntryState(ChainAcquisition acquisition) {
    switch (acquisition) {
    case ChainAcquisition::Ad:
        return AdShow;
    case ChainAcquisition::Gems:
        return Gems;
    case ChainAcquisition::Iap:
        return IapStart;
    // Whatever is neither ad, gems nor IAP is treated as free.
    default:
        return Free;
    }
}

} // namespace Quorvel::Tillwick
