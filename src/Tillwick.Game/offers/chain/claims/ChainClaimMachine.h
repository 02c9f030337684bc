#pragma once

#include "ORBSDK.StateMachine/BaseMachine.h"
#include "Tillwick.Game/offers/chain/progress/ChainProgressWriter.h"

namespace Quorvel::Tillwick {

enum class ChainClaimStateType {
    Free,
    Gems,
    AdShow,
    AdWait,
    IapStart,
    IapWait,
    IapPending, // the store waits for the money
    Grant,
    Advance, // the store has delivered the card: only records it
    Revert,
    Failed,
    Done,
};

// The result of a tap on a card.
enum class ChainClaimResult {
    Started, // an ad or a payment has begun
    Claimed,
    WritesSuppressed,
    Expired,
    NotCurrentStep,
    ClaimInFlight,
    StoreNotReady,
    NotEnoughGems,
    PurchasePending,
    Blocked,
};

// The data that the states of one claim share.
struct ChainClaimModel {
    using Pointer = std::shared_ptr<ChainClaimModel>;

    ChainOfferProgress::Pointer Progress;
    int Step = 0;
    ChainCard Card;
    bool Restored = false; // continues a saved claim, whose payment has already begun

    // Set when the payment has arrived.
    std::shared_ptr<const IAPItem> CompletedRow;
    std::string TransactionId;

    ChainClaimOutcome Result = ChainClaimOutcome::None;
    ChainClaimResult FailureReason = ChainClaimResult::Blocked;

    static Pointer ForClaim(const ChainOfferProgress::Pointer& chain, int step);
    // For the saved claim of a chain, which waits for a payment.
    static Pointer FromPendingClaim(const ChainOfferProgress::Pointer& chain);
};

// Runs one claim of a card, from the tap to the end. Waits for the card's ad or payment, if it has one.
class ChainClaimMachine : public BaseMachine<ChainClaimStateType> {
public:
    explicit ChainClaimMachine(ChainClaimModel::Pointer model);

    const ChainClaimModel::Pointer Model;

    static ChainClaimStateType EntryState(ChainAcquisition acquisition);
};

} // namespace Quorvel::Tillwick
