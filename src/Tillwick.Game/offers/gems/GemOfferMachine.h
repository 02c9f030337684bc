#pragma once

#include "ORBSDK.StateMachine/BaseMachine.h"

namespace Quorvel::Tillwick {

enum class GemOfferStateType {
    NoInstance, // there was no offer since the farm began
    Hidden,     // the last one can't be shown now
    Visible,
    Purchased,
    Expired,
};

// Where the player's gem offer stands, for those who look on: nothing depends on it.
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
