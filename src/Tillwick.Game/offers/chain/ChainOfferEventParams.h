#pragma once

#include "Tillwick.Analytics/EventParameters.h"

#include <string>

namespace Quorvel::Tillwick {

class ChainOfferProgress;
struct ChainCard;
struct IAPItem;

// What reports tell about chains, besides what they tell about all offers.
namespace ChainOfferEventParams {

inline constexpr const char* CardClaimedEvent = "Chain_Card_Claimed";
inline constexpr const char* ExpiredEvent = "Chain_Offer_Expired";

EventParameters Ids(const ChainOfferProgress& chain);
// A card, or the product that was paid for, or both: the cards are gone when their campaign is.
EventParameters CardClaimed(const ChainOfferProgress& chain, int step, const ChainCard* card,
                            const IAPItem* row);
EventParameters Expired(const ChainOfferProgress& chain);

} // namespace ChainOfferEventParams

} // namespace Quorvel::Tillwick
