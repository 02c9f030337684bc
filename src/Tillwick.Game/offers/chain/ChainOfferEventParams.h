#pragma once

#include "Tillwick.Analytics/EventParameters.h"

#include <string>

namespace Quorvel::Tillwick {

class ChainOfferProgress;
struct ChainCard;
struct IAPItem;

// The analytics events and parameters that only chains have.
namespace ChainOfferEventParams {

inline constexpr const char* CardClaimedEvent = "Chain_Card_Claimed";
inline constexpr const char* ExpiredEvent = "Chain_Offer_Expired";

EventParameters Ids(const ChainOfferProgress& chain);
// The card is null if the chain has no cards because its campaign is gone. Then the reward is that of the
// product.
EventParameters CardClaimed(const ChainOfferProgress& chain, int step, const ChainCard* card,
                            const IAPItem* row);
EventParameters Expired(const ChainOfferProgress& chain);

} // namespace ChainOfferEventParams

} // namespace Quorvel::Tillwick
