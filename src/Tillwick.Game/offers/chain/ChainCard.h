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
    std::string IapBundleId; // the product that pays for the card

    friend bool operator==(const ChainCard&, const ChainCard&) = default;
};

enum class ChainCardState {
    Locked, // earlier cards come first
    Available,
    Claiming, // an ad or a payment is under way
    Pending,  // the store waits for the money
    Claimed,
};

// Why the next card can't be claimed now.
enum class ChainCardBlocker { None, OfferEnded, Offline, AdLoading, PriceLoading };

} // namespace Quorvel::Tillwick
