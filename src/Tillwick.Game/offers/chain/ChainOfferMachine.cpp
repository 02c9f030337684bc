/*
 * Derives one of four states from a chain's record and starts the machine in it, so a restored
 * chain goes on where it stood. StateOf reads nothing but its arguments.
 */
#include "Tillwick.Game/offers/chain/ChainOfferMachine.h"

#include "Tillwick.Game/offers/chain/ChainOfferManager.h"
#include "Tillwick.Game/offers/chain/ChainOfferStates.h"

namespace Quorvel::Tillwick {

using enum ChainOfferStateType;

void ChainOfferMachine::Start(ChainOfferManager& manager) {
    SetName("ChainOffer");
    const auto states = std::make_shared<StatesProvider<ChainOfferStateType, ChainOfferManager*>>(&manager);
    states->State<ChainOfferNoInstanceState>(NoInstance)
        .State<ChainOfferActiveState>(Active)
        .State<ChainOfferCompletedState>(Completed)
        .State<ChainOfferExpiredState>(Expired);
    SetProvider(states);
    SetState(StateOf(manager.CurrentInstance(), manager.IsExpiryDue()));
}

ChainOfferStateType ChainOfferMachine::StateOf(const ChainOfferProgress::Pointer& chain, bool isExpiryDue) {
    // Checked first, so that a completed or expired chain whose end is already reported doesn't
    // enter its end state again.
    if (!chain || chain->IsEndReported()) return NoInstance;
    if (chain->LifecycleState == ChainLifecycleState::Completed) return Completed;
    // Completed chains have returned above, so a late check can't turn one into Expired.
    return chain->IsTerminal() || isExpiryDue ? Expired : Active;
}

} // namespace Quorvel::Tillwick
