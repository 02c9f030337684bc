#pragma once

#include "ORBSDK.StateMachine/BaseMachine.h"
#include "Tillwick.Game/offers/chain/progress/ChainOfferProgress.h"

namespace Quorvel::Tillwick {

class ChainOfferManager;

enum class ChainOfferStateType {
    NoInstance, // the manager looks for the next chain
    Active,
    Completed, // it stays until its popup is closed
    Expired,   // the same
};

// Follows the manager's chain from its beginning to its end, which is told once.
class ChainOfferMachine : public BaseMachine<ChainOfferStateType> {
public:
    void Start(ChainOfferManager& manager);

    // Where a chain belongs.
    static ChainOfferStateType StateOf(const ChainOfferProgress::Pointer& chain, bool isExpiryDue);
};

} // namespace Quorvel::Tillwick
