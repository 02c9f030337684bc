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
    // The row is the product that was bought, or null if the card cost no money.
    void TrackCardClaimed(const ChainOfferProgress& chain, int step, const ChainCard* card,
                          const IAPItem* row) const;
    // Reports that the player has claimed all cards.
    void TrackPurchased(const ChainOfferProgress& chain) const;
    void TrackExpired(const ChainOfferProgress& chain) const;

private:
    GameAnalytics& _analytics;
};

} // namespace Quorvel::Tillwick
