#pragma once

#include "Tillwick.Game/farm/rewards/Reward.h"

namespace Quorvel::Tillwick {

// How the player gets a card of a chain.
enum class ChainAcquisition { Free, Ad, Gems, Iap };

// One card of a chain: what is in it, and what it costs.
struct ChainCard {
    ChainAcquisition Acquisition = ChainAcquisition::Free;
    Tillwick::Reward Reward;
    int GemPrice = 0;
    std::string IapBundleId; // the product whose price is paid

    friend bool operator==(const ChainCard&, const ChainCard&) = default;
};

// How far a card is.
enum class ChainCardState {
    Locked, // others come first
    Available,
    Claiming, // an ad runs, or a payment
    Pending,  // the store waits for the money
    Claimed,
};

// What stands in the way of the card that is next.
enum class ChainCardBlocker { None, OfferEnded, Offline, AdLoading, PriceLoading };

} // namespace Quorvel::Tillwick
