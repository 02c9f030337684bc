#pragma once

namespace Quorvel::Tillwick {

class ChainOfferProgress;
class GameAnalytics;
struct ChainCard;

// Reports what players do with chain offers.
class ChainOfferAnalytics {
public:
    explicit ChainOfferAnalytics(GameAnalytics& analytics) : _analytics(analytics) {}

    void TrackTriggered(const ChainOfferProgress& chain) const;
    void TrackOpened(const ChainOfferProgress& chain) const;
    // The last card that the player has got.
    void TrackCardClaimed(const ChainOfferProgress& chain, const ChainCard& card) const;
    // All of its cards are the player's.
    void TrackPurchased(const ChainOfferProgress& chain) const;
    void TrackExpired(const ChainOfferProgress& chain) const;

private:
    GameAnalytics& _analytics;
};

} // namespace Quorvel::Tillwick
