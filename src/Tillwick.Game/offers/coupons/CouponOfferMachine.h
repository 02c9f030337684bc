#pragma once

#include "ORBSDK.StateMachine/BaseMachine.h"

namespace Quorvel::Tillwick {

enum class CouponOfferStateType { NoInstance, Created, Claimed, Expired };

// Only reports the state of the player's coupon: nothing depends on it.
class CouponOfferMachine : public BaseMachine<CouponOfferStateType> {
public:
    static constexpr const char* MachineName = "CouponOffer";

    CouponOfferMachine() {
        SetName(MachineName);
        SetLog(true);
        SetProvider(std::make_shared<StatesProvider<CouponOfferStateType>>()); // its states do nothing
    }
};

} // namespace Quorvel::Tillwick
