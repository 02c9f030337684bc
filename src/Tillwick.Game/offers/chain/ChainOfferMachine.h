#pragma once

#include "ORBSDK.StateMachine/BaseMachine.h"
#include "Tillwick.Game/offers/chain/progress/ChainOfferProgress.h"

namespace Quorvel::Tillwick {

class ChainOfferManager;

enum class ChainOfferStateType {
    NoInstance, // the manager looks for the next chain
    Active,
    Completed, // stays until its popup is closed
    Expired,   // stays until its popup is closed
};

// The lifecycle of the manager's chain. Its end is reported once.
class ChainOfferMachine : public BaseMachine<ChainOfferStateType> {
public:
    void Start(ChainOfferManager& manager);

    // Returns the state that fits the chain.
    static ChainOfferStateType StateOf(const ChainOfferProgress::Pointer& chain, bool isExpiryDue);
};

} // namespace Quorvel::Tillwick
