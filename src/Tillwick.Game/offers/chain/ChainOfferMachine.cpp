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
    SetState(StateOf(manager.CurrentInstance(), manager.NowUtc()));
}

ChainOfferStateType ChainOfferMachine::StateOf(const ChainOfferProgress::Pointer& chain, Kiln::DateTime now) {
    if (!chain || chain->IsEndReported()) return NoInstance;
    if (chain->LifecycleState == ChainLifecycleState::Completed) return Completed;
    return chain->IsTerminal() || chain->IsExpiryDue(now) ? Expired : Active;
}

} // namespace Quorvel::Tillwick
