#pragma once

#include "ORBSDK.StateMachine/BaseMachine.h"

namespace Quorvel::Tillwick {

enum class GemOfferStateType {
    NoInstance, // no offer yet since the farm was loaded
    Hidden,     // the last offer can't be shown now
    Visible,
    Purchased,
    Expired,
};

// Only reports the state of the player's gem offer: nothing depends on it.
class GemOfferMachine : public BaseMachine<GemOfferStateType> {
public:
    static constexpr const char* MachineName = "GemOffer";

    GemOfferMachine() {
        SetName(MachineName);
        SetLog(true);
        SetProvider(std::make_shared<StatesProvider<GemOfferStateType>>()); // its states do nothing
    }
};

} // namespace Quorvel::Tillwick
