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
    Advance, // the same for what the store has delivered
    Revert,
    Failed,
    Done,
};

// What a tap on a card has led to.
enum class ChainClaimResult {
    Started, // an ad runs, or a payment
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

// What the states of one claim work on.
struct ChainClaimModel {
    using Pointer = std::shared_ptr<ChainClaimModel>;

    ChainOfferProgress::Pointer Progress;
    int Step = 0;
    ChainCard Card;
    bool Restored = false; // its payment was begun before the game was closed

    // Of a payment that has come.
    std::shared_ptr<const IAPItem> CompletedRow;
    std::string TransactionId;

    ChainClaimOutcome Result = ChainClaimOutcome::None;
    ChainClaimResult FailureReason = ChainClaimResult::Blocked;

    static Pointer ForClaim(const ChainOfferProgress::Pointer& chain, int step);
    // Of the payment that the record waits for.
    static Pointer FromPendingClaim(const ChainOfferProgress::Pointer& chain);
};

// Takes one card from the player's tap to its end. One for an ad or for money rests until that is through.
class ChainClaimMachine : public BaseMachine<ChainClaimStateType> {
public:
    explicit ChainClaimMachine(ChainClaimModel::Pointer model);

    const ChainClaimModel::Pointer Model;

    static ChainClaimStateType EntryState(ChainAcquisition acquisition);
};

} // namespace Quorvel::Tillwick
