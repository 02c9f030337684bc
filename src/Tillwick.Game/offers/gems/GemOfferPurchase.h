#pragma once

namespace Quorvel::Tillwick {

class GameService;
class GemOfferAnalytics;
class GemOfferProgress;
class ISaveLoad;
class OfferSales;

enum class GemOfferPurchaseResult {
    Purchased,
    NotEnoughGems,
    Unavailable, // nothing was bought, and no gems are gone
};

// Sells an offer: what it gives, what it costs and that it is over are saved as one.
class GemOfferPurchase {
public:
    static constexpr const char* SavePurchased = "gem_offer_purchased";

    GemOfferPurchase(GameService& game, ISaveLoad& saveLoad, const OfferSales& sales,
                     const GemOfferAnalytics& analytics)
        : _game(game), _saveLoad(saveLoad), _sales(sales), _analytics(analytics) {}

    // Unless there are too few gems, the offer is over then, whatever happens.
    GemOfferPurchaseResult Execute(GemOfferProgress& offer) const;

private:
    GameService& _game;
    ISaveLoad& _saveLoad;
    const OfferSales& _sales;
    const GemOfferAnalytics& _analytics;
};

} // namespace Quorvel::Tillwick
