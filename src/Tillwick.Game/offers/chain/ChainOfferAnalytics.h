#pragma once

namespace Quorvel::Tillwick {

class ChainOfferProgress;
class GameAnalytics;
struct ChainCard;
struct IAPItem;

// Reports what players do with chain offers.
class ChainOfferAnalytics {
public:
    explicit ChainOfferAnalytics(GameAnalytics& analytics) : _analytics(analytics) {}

    void TrackTriggered(const ChainOfferProgress& chain) const;
    void TrackOpened(const ChainOfferProgress& chain) const;
    // The product is that of a card that was paid for with money.
    void TrackCardClaimed(const ChainOfferProgress& chain, int step, const ChainCard* card,
                          const IAPItem* row) const;
    // All of its cards are the player's.
    void TrackPurchased(const ChainOfferProgress& chain) const;
    void TrackExpired(const ChainOfferProgress& chain) const;

private:
    GameAnalytics& _analytics;
};

} // namespace Quorvel::Tillwick
