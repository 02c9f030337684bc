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
// Without its campaign, a chain has no cards: then the card is null, and the product describes it.
EventParameters CardClaimed(const ChainOfferProgress& chain, int step, const ChainCard* card,
                            const IAPItem* row);
EventParameters Expired(const ChainOfferProgress& chain);

} // namespace ChainOfferEventParams

} // namespace Quorvel::Tillwick
